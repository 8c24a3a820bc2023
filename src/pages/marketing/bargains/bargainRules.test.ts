import { expect, test } from 'vitest';
import { bargainFault, routeIdsFor, updateConfirmMessage } from './bargainRules.ts';
import { BargainPrice } from './models.ts';

const filled = {
  selectedGoods: {},
  startTime: '2026-05-01 08:00:00',
  endTime: '2026-05-01 08:00:00',
  description: '加满送水',
};

test.for<[change: Partial<typeof filled> | { selectedGoods: undefined }, fault: string]>([
  [{}, ''],
  [{ selectedGoods: undefined, startTime: '', description: '' }, '请选择营销的商品'],
  [{ startTime: '', endTime: '' }, '请选择起始时间'],
  [{ endTime: '' }, '请选择截止时间'],
  [{ endTime: '2026-05-01 07:59:59' }, '终止时间不能小于起始时间'],
  [{ description: ' \n' }, '请输入营销内容'],
])('checks a form with %o: "%s"', ([change, fault]) => {
  expect(bargainFault({ ...filled, ...change })).toBe(fault);
});

test.for<
  [chosen: Parameters<typeof routeIdsFor>[1], around: string[] | undefined, ids: string[] | undefined]
>([
  [null, undefined, ['A', 'B']],
  [{ routeId: 'C' }, undefined, ['C']],
  ['all', ['A', 'B', 'C'], ['A', 'B', 'C']],
  ['all', undefined, undefined],
])('price for routes A and B, selected %o of %o: for %o', ([chosen, around, ids]) => {
  expect(routeIdsFor(BargainPrice.read({ routeIds: 'A,B' }), chosen, around)).toEqual(ids);
});

test.for<[before: number, now: number, confirmMessage: string]>([
  [6.86, 6.86, '是否修改更新该营销活动？'],
  [6.5, 6.86, '是否修改更新该营销活动？\n专线特价将由¥6.50变为¥6.86'],
])('confirms a price change from %d to %d: %s', ([siteBargainPrice, marketPrice, confirmMessage]) => {
  expect(updateConfirmMessage(BargainPrice.read({ siteBargainPrice }), { marketPrice })).toBe(confirmMessage);
});
