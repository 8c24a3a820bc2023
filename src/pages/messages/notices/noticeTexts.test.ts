import { describe, expect, test } from 'vitest';
import { SystemMessage } from './models.ts';
import { noticeTexts } from './noticeTexts.ts';

const createTime = '2026-12-31 08:00:00';
const textsOf = (msgType: unknown, body: unknown) =>
  noticeTexts(SystemMessage.read({ id: '1', msgType, msgContent: JSON.stringify(body), createTime }));

const withdrawal = {
  title: '提现',
  content: '已处理',
  withdrawAmount: 100,
  withdrawCommission: '1.50',
  bankName: '工商银行',
  bankCardNumber: '4567',
  withdrawTime: '09:00',
};
const toBank = ['提现银行：工商银行(4567)', '提现时间：09:00'];

describe('the card of a notice', () => {
  test.each([
    ['supplier_withdraw_success', {}, ['提现金额：100.00元', ...toBank]],
    [
      'supplier_withdraw_success',
      { withdrawEndTime: '11:00' },
      ['提现金额：100.00元（服务费：1.50元）', ...toBank, '到账时间：11:00'],
    ],
    [
      'supplier_withdraw_apply',
      { withdrawAmount: '12.5', withdrawCommission: null, withdrawEndTime: '11:00' },
      ['提现金额：12.50元（服务费：本次提现免费）', ...toBank],
    ],
    [
      'supplier_withdraw_fail',
      { withdrawCommission: '0' },
      ['提现金额：100.00元（服务费：本次提现免费）', ...toBank, '失败时间：'],
    ],
    // Unreadable amounts are shown neither as 0 nor as free.
    [
      'supplier_withdraw_fail',
      { withdrawAmount: '?', withdrawCommission: '?' },
      ['提现金额：--元（服务费：--元）', ...toBank, '失败时间：'],
    ],
  ])('shows the amounts of %s %j', (action, changes, details) => {
    expect(textsOf(2, { ...withdrawal, action, ...changes })).toEqual({
      title: '提现',
      lead: '已处理',
      details,
    });
  });

  const paid = { truckNumber: '陕A8K326', siteConfirmPrice: '1286.4', orderTime: '10:00' };
  const user = { userName: '张伟', userPhone: '139', truckNumber: '陕A8K326' };
  const cancelled = { orderNumber: 'DD1', reason: '下错单', cancelTime: '10:00' };
  const cooperation = { route: '榆林 → 西安', reject: '名额已满', approvalTime: '10:00' };
  test.each([
    [2, 'mall_order_pay_supplier', paid, '陕A8K326 下单支付成功|支付金额：1286.40元|支付时间：10:00'],
    [
      2,
      'mall_order_pay_supplier',
      { ...paid, orderGoodsType: 'orderSupplierGoods' },
      '陕A8K326 下单支付成功|实收金额：1286.40元|支付时间：10:00',
    ],
    [
      2,
      'supplier_waybill_pledge_settlement_skip_flag',
      { settleAmount: 8, siteName: '高新路', settleTime: '10:00' },
      '结算金额：8.00元|站点名称：高新路|结算时间：10:00',
    ],
    [3, 'site_bind_cloud_voice', { content: '已绑定', createTime: '10:00' }, '已绑定|绑定时间：10:00'],
    [3, 'site_unbind_cloud_voice', { content: '已解绑', createTime: '10:00' }, '已解绑|解绑时间：10:00'],
    [0, 'site_message_push', { content: '维护', createTime: '10:00' }, `维护|时间：${createTime}`],
    [
      1,
      'owner_cancel_mall_order_publish',
      { ...cancelled, ...user },
      '已取消|订单编号：DD1|用户：张伟(陕A8K326) 139|取消原因：下错单|取消时间：10:00',
    ],
    [
      1,
      'owner_cancel_mall_order_publish',
      { ...cancelled, ...user, truckNumber: '' },
      '已取消|订单编号：DD1|用户：张伟 139|取消原因：下错单|取消时间：10:00',
    ],
    [
      1,
      'site_cooperative_apply_approval',
      { ...cooperation, content: '已审批', cooperativeType: 'RECOMMEND', approval: true },
      '已审批|申请线路：榆林 → 西安|申请合作站点类型：推荐站点|审批时间：10:00',
    ],
    [
      1,
      'site_cooperative_apply_approval',
      { ...cooperation, content: '已审批' },
      '已审批|申请线路：榆林 → 西安|申请合作站点类型：普通站点|拒绝理由：名额已满|审批时间：10:00',
    ],
  ])('shows the details of type %i, %s %j', (msgType, action, body, text) => {
    const { lead, details = [] } = textsOf(msgType, { action, ...body }) ?? {};
    expect([lead, ...details].filter(Boolean).join('|')).toBe(text);
  });

  test.each([
    ['of an activity', 4, { action: 'site_message_push' }],
    ['of a withdrawal with the wrong type', 1, { ...withdrawal, action: 'supplier_withdraw_fail' }],
    ['without an action', 0, { action: null, title: '通知' }],
    ['with the action "constructor"', 0, { action: 'constructor' }],
    ["that isn't an object", 0, '你好'],
  ])('is missing for a notice %s', (_, msgType, body) => expect(textsOf(msgType, body)).toBeNull());

  test('is missing for invalid JSON', () => {
    const notice = SystemMessage.read({ id: '1', msgType: 0, msgContent: '你好 {', createTime });
    expect(noticeTexts(notice)).toBeNull();
  });
});
