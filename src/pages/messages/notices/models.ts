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

/** The platform's names for the events. */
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

/** Content of a notice. Which fields are set depends on the action. */
export const NoticeBody = model('NoticeBody', {
  action: textOrEmpty,
  title: textOrEmpty,
  /** HTML in the notice of a coming version, plain text in all others. */
  content: textOrEmpty,
  withdrawAmount: number,
  /** Shown as the platform sends it. */
  withdrawCommission: text,
  bankName: textOrEmpty,
  bankCardNumber: textOrEmpty,
  withdrawTime: textOrEmpty,
  /** When the money has arrived or the withdrawal has failed. */
  withdrawEndTime: textOrEmpty,
  truckNumber: textOrEmpty,
  /** "orderSupplierGoods" if the site only hands out goods of a shop. */
  orderGoodsType: textOrEmpty,
  /** The amount that the site receives. */
  siteConfirmPrice: number,
  orderTime: textOrEmpty,
  settleAmount: number,
  siteName: textOrEmpty,
  settleTime: textOrEmpty,
  createTime: textOrEmpty,
  route: textOrEmpty,
  cooperativeType: textOrEmpty,
  approval: flag,
  /** Reason why the site's application to cooperate on a route was rejected. */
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

/** Decodes the content, which the service sends as JSON inside a string. */
const bodyInText: Codec<NoticeBody | null> = {
  read: (value) => (value == null ? null : NoticeBody.read(decodeJson(String(value)))),
};

/** A notice from the platform to a user. */
export const SystemMessage = model('SystemMessage', {
  id,
  /** The category of the notice. See `noticeCategory`. */
  msgType: integer,
  /** Null if it can't be read. */
  msgContent: bodyInText,
  createTime: textOrEmpty,
});
export type SystemMessage = Infer<typeof SystemMessage>;

const categories = ['系统通知', '业务通知', '账户通知', '操作通知', '活动通知'];

export const noticeCategory = ({ msgType }: SystemMessage): string => categories[msgType ?? -1] ?? '';

/** If the site only hands out goods of others, it receives only its fee. */
export const paidAmountLabel = ({ orderGoodsType }: NoticeBody): string =>
  orderGoodsType === 'orderSupplierGoods' ? '实收金额' : '支付金额';
