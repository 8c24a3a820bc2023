import { expect, test } from 'vitest';
import { columnList } from './excelExport.ts';

/** Computes the cells of a row in the same way as the export service. */
function cells(order: Record<string, unknown>) {
  const map = new Map(Object.entries(order));
  return columnList.flatMap(({ jsFunction }) =>
    jsFunction ? [new Function('map', `var rest; ${jsFunction}; return rest;`)(map)] : [],
  );
}

test.each([
  ['waiting_write_off', ['不需要', '已联系', 90, 0, 0, 0]],
  ['paid', ['', '', 90, 90, 5, 0]],
  ['cancel', ['不需要', '已联系', '', '', '', 0]],
  ['wait_market_confirm', ['不需要', '已联系', 90, 90, 5, 90]],
  ['refund', ['不需要', '已联系', 90, 90, 5, 90]],
])('exports reasons and amounts of an order in state %s', (state, expected) => {
  const order = {
    state,
    refundReason: '不需要',
    remark: '已联系',
    siteConfirmPrice: 90,
    waybillPledgeAmount: 5,
  };
  expect(cells(order)).toEqual([undefined, ...expected]);
});

test('exports all specifications in one cell', () => {
  const goodsSkuData =
    '[{"skuArgsName":"容量","skuArgsValue":"4L"},{"skuArgsName":"粘度","skuArgsValue":"5W-30"}]';
  expect(cells({ goodsSkuData })[0]).toBe('容量:4L,粘度:5W-30');
});
