import { expect, test } from 'vitest';
import { OrderDetailModel } from './models.ts';
import { orderPayments } from './orderPayments.ts';

const energy = 'energy';
const freight = { freightAmount: 100, waybillPledgeAmount: 30 };

test.each([
  [{ siteGoodsType: energy }, []],
  [{ siteGoodsType: energy, wechatToSiteAmount: 0, fastAmount: 8 }, ['银行卡￥8.00']],
  [{ siteGoodsType: energy, alipayAmount: 9, alipayToSiteAmount: 8 }, ['支付宝￥8.00']],
  [{ siteGoodsType: 'single', alipayAmount: 9, alipayToSiteAmount: 8 }, ['支付宝￥9.00']],
  [{ siteGoodsType: energy, ...freight }, ['运费￥130.00']],
  [
    { siteGoodsType: energy, ...freight, advanceType: 'SITE' },
    ['运费￥130.00', '(预支￥30.00 可提现￥100.00)'],
  ],
  [{ siteGoodsType: 'single', ...freight, advanceType: 'SITE' }, ['运费￥100.00']],
  [{ siteGoodsType: energy, freightAmount: 0.1, waybillPledgeAmount: 0.2 }, ['运费￥0.30']],
  [{ siteGoodsType: energy, useDeductionAmount: 1, deductionAmount: 3 }, ['返现抵扣金￥3.00']],
  [{ siteGoodsType: energy, useDeductionAmount: 2, deductionAmount: 3 }, []],
])('lists the payments of %j as %j', (order, payments) => {
  expect(orderPayments(OrderDetailModel.read(order))).toEqual(payments);
});
