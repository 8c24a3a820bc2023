import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { type NoticeAction, type NoticeDetails, noticeKinds } from '../notices/noticeKinds.ts';
import { page } from '../page.ts';
import { timestamp } from '../timestamp.ts';
import { accounts } from './accounts.ts';
import { messaging, systemAccount } from './messaging.ts';

type Receiver = Pick<Account, 'bizAccountId'>;

/** Notices for the owner of the demo site, in addition to those about orders and withdrawals. */
// biome-ignore format: a table
const seeds: [hoursAgo: number, action: NoticeAction, words?: { title?: string; content: string }][] = [
  [4, 'site_message_push', { title: '评价提醒', content: '您有2条新的司机评价，好评率97%。及时回复可提升站点评分，评分高的站点将优先展示给沿线司机。' }],
  [52, 'site_cooperative_apply_approval'],
  [76, 'app_per_update_create_message_skip_flag'],
  [101, 'site_unbind_cloud_voice'],
  [102, 'site_bind_cloud_voice'],
  [320, 'site_message_push', { title: '安全提醒', content: '卸油前请检查静电接地，并提醒现场司机熄火。' }],
];

/**
 * The platform's notices. They are stored, and sent as messages to users who are online. (The notices of
 * sites for drivers are in `sites.ts`.) Tests and demonstrations can send one of any kind:
 *
 *     POST /platform/control/notices   {"phone": "13800000001", "action": "supplier_withdraw_success"}
 */
export function notices({ app, im, use }: Platform) {
  const { person } = use(accounts);
  const { deliver } = use(messaging);
  const all: ReturnType<typeof newNotice>[] = [];

  /** Stores a notice about a past event without sending a message. */
  function store<Action extends NoticeAction>(
    { bizAccountId }: Receiver,
    action: Action,
    details: NoticeDetails<Action>,
    time: string,
  ) {
    const { msgType, title, content } = noticeKinds[action];
    const msgContent = JSON.stringify({ action, title, content, ...details });
    const notice = newNotice(bizAccountId, msgType, msgContent, time);
    all.unshift(notice);
    return notice;
  }

  function notify<Action extends NoticeAction>(
    receiver: Receiver,
    action: Action,
    details: NoticeDetails<Action>,
  ) {
    const { msgContent } = store(receiver, action, details, timestamp());
    const content = { kind: 'text', text: msgContent };
    deliver({ to: receiver.bizAccountId, from: systemAccount, fromName: '系统通知', content });
  }

  for (const [hoursAgo, action, words] of seeds) {
    const time = new Date(Date.now() - hoursAgo * 3_600_000);
    store(person('13800000001'), action, { ...noticeKinds[action].example(time), ...words }, timestamp(time));
  }

  app.post('/platform/control/notices', async (c) => {
    const { phone, action }: { phone: string; action: NoticeAction } = await c.req.json();
    if (!Object.hasOwn(noticeKinds, action)) return c.text('There is no such action.', 400);
    notify(person(phone), action, noticeKinds[action].example(new Date()));
    return c.body(null, 204);
  });

  im.post('/message/get-system-message', ({ body }) => {
    // The id consists of "dev_", the account's id, "_" and a constant.
    const [, receiver] = String(body.userUid).split('_');
    const own = all.filter(({ userUid }) => userUid === receiver);
    own.sort((one, other) => other.createTime.localeCompare(one.createTime));
    return page(own, body);
  });

  return { notify, store };
}

function newNotice(userUid: string, msgType: number, msgContent: string, createTime: string) {
  return {
    id: newId(),
    userUid,
    msgType,
    msgContent,
    msgTime: createTime,
    createTime,
    updateTime: createTime,
    msgKey: newId(),
    msgSecondaryType: 0,
    businessFlag: '0',
    businessType: 4,
    description: '',
    sourceUserId: systemAccount,
    status: 0,
  };
}
