import { expect, it } from 'vitest';
import { TradeRecordDetail } from '../models.ts';
import { describeMovement } from './describeMovement.ts';
import type { RecordKind } from './recordTypes.ts';

const json = {
  tradeNumber: 'LS1',
  createTime: '2026-05-07 09:30:00',
  orderCode: 'DD1',
  truckNumber: '陕A8K326',
  siteGoodsSkuName: '0#柴油',
  goodsNum: 60,
  categoryCode: 'CY',
  refundAmount: 1299.5,
  paymentToSiteTotalAmount: 399.4,
  advanceType: 'SITE',
  waybillPledgeToSiteAmount: 119.82,
  platformAllowanceToSiteAmount: 5,
  siteProfit: 2.5,
};

it.each<[RecordKind, string, string]>([
  [{}, '+商品收入 陕A8K326-0#柴油', '数量60.00L 收入金额￥399.40（预支运费￥119.82） 平台补贴￥5.00'],
  [
    { businessType: 'MARKET_ORDER_WRITE_OFF', operateType: 'IN', paymentSource: 'SUPPLIER_ORDER' },
    '+供应链商品收入 陕A8K326-0#柴油',
    '数量60.00L 仓储服务费¥2.50 工时费¥0.00',
  ],
  [
    { businessType: 'market_order_user_refund', operateType: 'OUT' },
    '订单退款 陕A8K326-0#柴油',
    '数量60 退款金额¥1,299.50',
  ],
  [
    { businessType: 'MARKET_ORDER_USER_REFUND', operateType: 'OUT', paymentSource: 'SUPPLIER_ORDER' },
    '供应链商品收入 陕A8K326-0#柴油',
    '数量60 退款金额¥1,299.50',
  ],
  [
    { businessType: 'CREDIT_ACCOUNT_OUT', operateType: 'OUT' },
    '预支运费结算 应收款账户结算支出',
    '支出时间2026-05-07 09:30:00',
  ],
])('describes %j as %s: %s', (kind, head, end) => {
  const detail = TradeRecordDetail.read(json);
  const { title, isIncome, nameOf, factsOf } = describeMovement(kind);
  expect(`${isIncome ? '+' : ''}${title} ${nameOf(detail)}`).toBe(head);
  const facts = factsOf(detail).map((fact) => fact.join(''));
  expect(facts.join(' ')).toContain(end);
});

it('omits an allowance of 0 and missing advance payments', () => {
  const detail = TradeRecordDetail.read({ ...json, advanceType: null, platformAllowanceToSiteAmount: 0 });
  expect(describeMovement({}).factsOf(detail).at(-1)).toEqual(['收入金额', '￥399.40']);
});
