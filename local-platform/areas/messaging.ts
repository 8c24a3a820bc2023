import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { drivers } from '../drivers.ts';
import { recallEarlierChats } from '../messaging/earlierChats.ts';
import { type Content, type Member, MessageStore } from '../messaging/MessageStore.ts';
import { serveSdk } from '../messaging/serveSdk.ts';
import { newId } from '../newId.ts';
import { accounts } from './accounts.ts';
import { files } from './files.ts';

/** The account that sends the platform's notices. */
export const systemAccount = 'systemMessageAccount';

interface Delivery {
  /** The `bizAccountId` of an app user. */
  to: string;
  /** Messaging id of the sender: a driver or a service account. */
  from: string;
  fromName: string;
  content: Content;
}

const replies = ['好的，收到。', '我大概半小时后到站。', '麻烦帮我留个车位，谢谢！'];

/**
 * The messaging service: the backend that issues signatures, and the server for the vendor's SDK. In tests
 * and demonstrations, a driver can send a message:
 *
 *     POST /platform/control/messages   {"phone": "13800000001", "from": "陕A8K326", "text": "…"}
 *
 * Instead of `text`, a `content` of any kind is possible: {"kind": "image", "url": "…", …} With `count`, the
 * message is sent that many times.
 */
export function messaging({ im, app, use }: Platform) {
  const { people, person } = use(accounts);
  const store = new MessageStore();
  const signatures = new Map<string, Member>();

  const addUser = (bizAccountId: string, name: string) => store.add(`dev_${bizAccountId}_aftermarket`, name);
  for (const { bizAccountId, name } of people) addUser(bizAccountId, name);
  const driverMembers = drivers.map(({ userId, userName }) => store.add(userId, userName));
  const zhao = driverMembers[0];

  im.post('/account/import-account', ({ body }) => {
    if (!body.sourceUserId) throw new ApiError('用户不存在');
    addUser(String(body.sourceUserId), String(body.userName));
    return null;
  });

  im.post('/account/login-signature', ({ body }) => {
    const member = store.find(String(body.sourceUserId));
    if (!member) throw new ApiError('用户尚未注册');
    const signature = crypto.randomUUID();
    signatures.set(signature, member);
    return { signature };
  });

  function deliver({ to, from, fromName, content }: Delivery) {
    const reader = addUser(to, '');
    return store.send(store.add(from, fromName), `c2c_${reader.userId}`, { id: newId(), content });
  }

  app.post('/platform/control/messages', async (c) => {
    const { phone, from, text, content = { kind: 'text', text }, count = 1 } = await c.req.json();
    const driver = drivers.find(({ trucks }) => trucks.some(({ truckNumber }) => truckNumber === from));
    if (!driver) return c.text(`No driver has the truck ${from}.`, 400);
    const { userId, userName } = driver;
    const delivery = { to: person(phone).bizAccountId, from: userId, fromName: userName, content };
    for (let more = count; more > 1; more--) deliver(delivery);
    return c.json(deliver(delivery));
  });

  serveSdk({ app, store, signatures, onSent: reply });

  /** This driver replies to every message. */
  function reply(member: Member, toWhom: unknown, message: { position: number }): void {
    if (!zhao || toWhom !== `c2c_${zhao.userId}`) return;
    const conversationId = `c2c_${member.userId}`;
    store.markRead(zhao, conversationId);
    store.tellTyping(zhao, conversationId, true);
    const content = { kind: 'text', text: replies[message.position % replies.length] };
    setTimeout(() => store.send(zhao, conversationId, { id: newId(), content }), 1000);
  }

  const site = store.find(person('13800000001').bizAccountId);
  if (site) recallEarlierChats(store, site, driverMembers, use(files).addFile);

  return { deliver };
}
