/*
 * Tables of cases for the pure rules that turn an order's state, kind of goods and advance data
 * into labels and amounts. Each row is one case, so a failing row names the state that a change
 * has affected.
 */
import { expect, test } from 'vitest';
import { amountLabel, isAdvancedBySite, shortStateLabel, siteAmount, stateLabel } from './orderRules.ts';

test.each([
  ['wait_market_confirm', '待审批退款', '待审批'],
  ['refund', '已退款', '已退款'],
  ['waiting_confirm', '', ''],
  [null, '', ''],
])('labels the state %s', (state, label, short) => {
  expect([stateLabel(state), shortStateLabel(state)]).toEqual([label, short]);
});

// The type matches in either case, but 0 yuan doesn't count as an advance.
test.each([
  ['SITE', 5, true],
  ['site', 0, false],
  ['platform', 5, false],
  [null, null, false],
])('freight advanced by %s: %s yuan', (advanceType, waybillPledgeAmount, expected) => {
  expect(isAdvancedBySite({ advanceType, waybillPledgeAmount })).toBe(expected);
});

// A cancelled order shows "--" instead of 12.50. A refunded order for supplier_product keeps 实收金额,
// because `isSumReturned` excludes these goods.
test.each([
  ['waiting_write_off', 'energy', '待收金额', '12.50'],
  ['paid', 'energy', '实收金额', '12.50'],
  ['cancel', 'energy', '实收金额', '--'],
  ['wait_market_confirm', 'energy', '退款金额', '12.50'],
  ['refund', 'single', '退款金额', '12.50'],
  ['refund', 'supplier_product', '实收金额', '12.50'],
])('shows the amount of an order in state %s, for %s', (state, siteGoodsType, label, amount) => {
  expect([amountLabel({ siteGoodsType, state }), siteAmount({ state, siteConfirmPrice: 12.5 })]).toEqual([
    label,
    amount,
  ]);
});
