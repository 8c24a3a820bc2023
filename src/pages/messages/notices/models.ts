import {
  type Codec,
  flag,
  type Infer,
  id,
  integer,
  model,
  number,
  text,
  textOrEmpty,
} from '#common/models/model.ts';
import { decodeJson } from '#common/request/decodeJson.ts';

/** What has happened, as the platform names it. */
export const noticeActions = {
  withdrawn: 'supplier_withdraw_success',
  withdrawalApplied: 'supplier_withdraw_apply',
  withdrawalFailed: 'supplier_withdraw_fail',
  paid: 'mall_order_pay_supplier',
  advanceSettled: 'supplier_waybill_pledge_settlement_skip_flag',
  speakerBound: 'site_bind_cloud_voice',
  speakerUnbound: 'site_unbind_cloud_voice',
  cooperationDecided: 'site_cooperative_apply_approval',
  orderCancelled: 'owner_cancel_mall_order_publish',
  siteMessage: 'site_message_push',
  versionAnnounced: 'app_per_update_create_message_skip_flag',
} as const;

/** Which of these there are depends on the action. */
export const NoticeBody = model('NoticeBody', {
  action: textOrEmpty,
  title: textOrEmpty,
  /** HTML in the notice of a coming version, text in all others. */
  content: textOrEmpty,
  withdrawAmount: number,
  /** As the platform writes it. */
  withdrawCommission: text,
  bankName: textOrEmpty,
  bankCardNumber: textOrEmpty,
  withdrawTime: textOrEmpty,
  /** When the money has arrived, or the withdrawal has failed. */
  withdrawEndTime: textOrEmpty,
  truckNumber: textOrEmpty,
  /** "orderSupplierGoods" when the site only hands out the goods of a shop. */
  orderGoodsType: textOrEmpty,
  /** What the site gets. */
  siteConfirmPrice: number,
  orderTime: textOrEmpty,
  settleAmount: number,
  siteName: textOrEmpty,
  settleTime: textOrEmpty,
  createTime: textOrEmpty,
  route: textOrEmpty,
  cooperativeType: textOrEmpty,
  approval: flag,
  /** Why the site may not cooperate. */
  reject: textOrEmpty,
  approvalTime: textOrEmpty,
  orderNumber: textOrEmpty,
  userName: textOrEmpty,
  userPhone: textOrEmpty,
  reason: textOrEmpty,
  cancelTime: textOrEmpty,
  url: textOrEmpty,
  time: textOrEmpty,
});
export type NoticeBody = Infer<typeof NoticeBody>;

/** The service sends it as JSON inside a text. */
const bodyInText: Codec<NoticeBody | null> = {
  read: (value) => (value == null ? null : NoticeBody.read(decodeJson(String(value)))),
};

/** A notice that the platform keeps for a user. */
export const SystemMessage = model('SystemMessage', {
  id,
  /** Its category, see `noticeCategory`. */
  msgType: integer,
  /** Null when it can't be read. */
  msgContent: bodyInText,
  createTime: textOrEmpty,
});
export type SystemMessage = Infer<typeof SystemMessage>;

const categories = ['系统通知', '业务通知', '账户通知', '操作通知', '活动通知'];

export const noticeCategory = ({ msgType }: SystemMessage): string => categories[msgType ?? -1] ?? '';

/** For goods of others, the site only gets its fee. */
export const paidAmountLabel = ({ orderGoodsType }: NoticeBody): string =>
  orderGoodsType === 'orderSupplierGoods' ? '实收金额' : '支付金额';
