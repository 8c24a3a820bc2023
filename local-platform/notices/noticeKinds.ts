/*
 * Defines the notices in one table, with their default texts and a function that makes sample
 * details for a given time. The types below are derived from this table, so a new entry extends
 * the permitted actions, and its `example` fixes which details callers must supply.
 */
import { commissionOf } from '../finance/commission.ts';
import { timestamp } from '../timestamp.ts';

/**
 * In milliseconds, to be subtracted from a date that has been converted to a number.
 */
const hour = 3_600_000;

/** The kinds of notices. `example` returns the details of an event at `time`. */
export const noticeKinds = {
  supplier_withdraw_apply: {
    msgType: 2,
    title: '提现申请',
    content: '您的提现申请已提交，正在处理中',
    // The arrow function is needed because `withdrawal` is declared further down: naming it here
    // directly would read the constant before its initialization and throw on loading.
    example: (time: Date) => withdrawal(time),
  },
  supplier_withdraw_success: {
    msgType: 2,
    title: '提现通知',
    content: '您的提现已到账，请注意查收',
    // `time` is when the money arrived, and the application lies two hours earlier: 15:00 gives a
    // `withdrawTime` of 13:00.
    example: (time: Date) => ({
      ...withdrawal(new Date(+time - 2 * hour)),
      withdrawEndTime: timestamp(time),
    }),
  },
  supplier_withdraw_fail: {
    msgType: 2,
    title: '提现失败',
    content: '银行退回了您的提现，款项已退回账户余额',
    example: (time: Date) => ({
      ...withdrawal(new Date(+time - 2 * hour)),
      withdrawEndTime: timestamp(time),
    }),
  },
  mall_order_pay_supplier: {
    msgType: 2,
    title: '支付通知',
    content: '用户下单支付成功',
    example: (time: Date) => ({
      truckNumber: '陕A8K326',
      /** "orderSupplierGoods" for goods of others that the site only hands out. */
      orderGoodsType: 'orderGoods',
      siteConfirmPrice: 1286.4,
      orderTime: timestamp(time),
    }),
  },
  supplier_waybill_pledge_settlement_skip_flag: {
    msgType: 2,
    title: '预支运费结算通知',
    content: '预支运费已结算至您的资金账户',
    example: (time: Date) => ({
      settleAmount: 18_250.25,
      siteName: '高新路综合能源站',
      settleTime: timestamp(time),
    }),
  },
  site_bind_cloud_voice: {
    msgType: 3,
    title: '云喇叭绑定成功',
    content: '云喇叭 YLB20240001 已绑定，收款后将自动播报',
    example: (time: Date) => ({ createTime: timestamp(time) }),
  },
  site_unbind_cloud_voice: {
    msgType: 3,
    title: '云喇叭解绑成功',
    content: '云喇叭 YLB20240001 已解绑，不再播报收款',
    example: (time: Date) => ({ createTime: timestamp(time) }),
  },
  site_cooperative_apply_approval: {
    msgType: 1,
    title: '线路合作审批通知',
    content: '您的线路合作申请已审批',
    // Callers are bound by the inferred types and not by these values: `approval` widens to
    // boolean and `reject` to string, so a rejection with a reason fits too.
    example: (time: Date) => ({
      route: '西安市雁塔区 → 郑州市管城回族区',
      cooperativeType: 'RECOMMEND',
      approval: true,
      reject: '',
      approvalTime: timestamp(time),
    }),
  },
  owner_cancel_mall_order_publish: {
    msgType: 1,
    title: '订单通知',
    content: '已取消',
    // Strips everything but digits from the timestamp: 2024-05-06 07:08:09 would give
    // DD202405060708090326.
    example: (time: Date) => ({
      orderNumber: `DD${timestamp(time).replace(/\D/g, '')}0326`,
      userName: '赵师傅',
      truckNumber: '陕A8K326',
      userPhone: '13800000101',
      reason: '用户下错单',
      cancelTime: timestamp(time),
    }),
  },
  site_message_push: {
    msgType: 0,
    title: '站点消息',
    content: '平台将于每月1日更新站点评分，请及时回复司机评价',
    // An empty object means that callers have no details to supply beyond the optional texts.
    example: () => ({}),
  },
  app_per_update_create_message_skip_flag: {
    msgType: 0,
    title: '预更新通知',
    content: '<p><b>新版本即将上线</b></p><p>工作台新增今日营收，订单核销更快。</p>',
    example: (time: Date) => ({ time: timestamp(time) }),
  },
  mall_order_write_off_supplier: {
    msgType: 1,
    title: '待核销订单',
    content: '您有新的待核销订单',
    example: () => ({}),
  },
};

export type NoticeAction = keyof typeof noticeKinds;

/** The details of an event. `title` and `content` replace the default texts. */
export type NoticeDetails<Action extends NoticeAction> = ReturnType<
  (typeof noticeKinds)[Action]['example']
> & {
  title?: string;
  content?: string;
};

/**
 * Shared by the three withdrawal notices. The amount stands here twice, and both must change
 * together for the commission to match.
 */
const withdrawal = (time: Date) => ({
  withdrawAmount: 5000,
  withdrawCommission: commissionOf(5000),
  bankName: '工商银行',
  /** The last four digits. */
  bankCardNumber: '4567',
  withdrawTime: timestamp(time),
});
