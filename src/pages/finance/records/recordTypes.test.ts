import { expect, it } from 'vitest';
import { TradeRecord } from '../models.ts';
import { describeRecord } from './recordTypes.ts';

it.each([
  [
    { businessType: 'MARKET_ORDER_WRITE_OFF', operateType: 'IN', tradeStatus: '2' },
    '商品收入',
    undefined,
    true,
  ],
  [
    { businessType: 'PRODUCTION_MEANS_PAYMENT', operateType: 'in', accountType: 'CREDIT_ACCOUNT' },
    '商品收入（预支运费）',
    undefined,
    true,
  ],
  [
    { businessType: 'MARKET_ORDER_WRITE_OFF', operateType: 'IN', paymentSource: 'SUPPLIER_ORDER' },
    '供应链商品收入',
    undefined,
    true,
  ],
  [
    { businessType: 'WITHDRAW_EXPENSE', operateType: 'OUT', withdrawStatus: 3, tradeStatus: '3' },
    '提现（失败）',
    '提现失败',
    false,
  ],
  // As a number, the status has another meaning.
  [{ businessType: 'CREDIT_ACCOUNT_OUT', tradeStatus: 3 }, '预支运费结算（应收款账户）', undefined, true],
])('describes %j as %s', (json, label, status, isIncome) => {
  expect(describeRecord(TradeRecord.read(json))).toEqual({ label, status, isIncome });
});
