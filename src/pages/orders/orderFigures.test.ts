import { expect, test } from 'vitest';
import { orderFigures } from './orderFigures.ts';

const statistics = {
  categoryCode: 'CY',
  goodsUnit: 'L',
  orderCount: 12,
  sumActualAmount: 1234.5,
  sumSiteConfirmPrice: 1234.5,
  sumSiteTotalDiscount: null,
  sumLNGGoodsNum: 7,
  sumCYGoodsNum: 1250.5,
  sumJCGoodsNum: null,
  sumDGoodsNum: 9,
};

test.each([
  ['diesel', {}, ['1234.50', '0.00'], ['12', '1250.5', '1234.5']],
  ['gas', { categoryCode: 'LNG' }, ['1234.50', '0.00'], ['12', '7', '1234.5']],
  ['goods with a missing total', { categoryCode: 'JC' }, ['1234.50', '0.00'], ['12', '0', '1234.5']],
  ['an unknown energy', { categoryCode: 'cy' }, ['1234.50', '0.00'], ['12', '0', '1234.5']],
])('shows the statistics of %s', (_, change, sums, counts) => {
  const figures = orderFigures({ ...statistics, ...change });
  expect(figures.sums.map(({ value }) => value)).toEqual(sums);
  expect(figures.counts.map(({ value }) => value)).toEqual(counts);
});

test.each([
  ['paid', '实收总额(元)', '1234.50', '已完成订单数', '核销总量(L)'],
  ['waiting_write_off', '待收总额(元)', '1234.50', '订单数', '总量(L)'],
  ['refund', '退款总额(元)', '1234.50', '订单数', '总量(L)'],
  ['cancel', '实收总额(元)', '--', '订单数', '总量(L)'],
] as const)('labels the statistics of orders in state %s', (state, ...expected) => {
  const { sums, counts } = orderFigures(statistics, state);
  expect([sums[0]?.label, sums[0]?.value, counts[0]?.label, counts[1]?.label]).toEqual(expected);
});

test('shows "--" without a unit for missing statistics', () => {
  const { sums, counts } = orderFigures(null);
  expect([...sums, ...counts].map(({ value }) => value)).toEqual(['--', '--', '--', '--', '--']);
  expect(counts[1]?.label).toBe('核销总量');
});
