/*
 * Checks how the filters for shipper and route narrow the routes and their totals. No request is
 * made, because the response is put straight into the query's data. Routes 1 and 3 belong to A,
 * route 2 to B, and route 4 has no shipper.
 */
import { expect, test } from 'vitest';
import { AdvanceWaybillController } from './AdvanceWaybillController.ts';
import { PledgeRouteSummary } from './models.ts';

/**
 * `&&` gives one waybill to a route with a balance, and null to one whose balance is null.
 */
const route = (routeId: string, shipperId: string | null, pledgeBalance: number | string | null) => ({
  routeId,
  shipperId,
  pledgeBalance,
  pledgeWaybillCount: pledgeBalance && 1,
});

function loaded() {
  const waybills = new AdvanceWaybillController();
  // The totals 99 and 9 differ from the sums over the routes, 5.3 and 3, so a test can tell which
  // of them is used.
  waybills.summary.data = PledgeRouteSummary.read({
    pledgeBalance: 99,
    pledgeWaybillCount: 9,
    routeList: [route('1', 'A', 0.1), route('2', 'B', null), route('3', 'A', 0.2), route('4', null, 5)],
  });
  const shown = () => ({
    routes: waybills.routes.map(({ routeId }) => routeId).join(),
    balance: waybills.figures?.pledgeBalance,
    waybills: waybills.figures?.pledgeWaybillCount,
  });
  return { waybills, shown };
}

test('shows the totals of the selected shipper or route', () => {
  const { waybills, shown } = loaded();
  expect(waybills.shippers.map(({ shipperId }) => shipperId)).toEqual(['A', 'B']);
  expect(shown()).toEqual({ routes: '1,2,3,4', balance: 99, waybills: 9 });
  waybills.selectShipper('A');
  // Plain addition of 0.1 and 0.2 would give 0.30000000000000004.
  expect(shown()).toEqual({ routes: '1,3', balance: 0.3, waybills: 2 });
  waybills.selectRoute('3');
  expect(shown()).toEqual({ routes: '3', balance: 0.2, waybills: 1 });
});

test('keeps the selected route for all shippers, but not for another one', () => {
  const { waybills, shown } = loaded();
  waybills.selectShipper('A');
  waybills.selectRoute('3');
  waybills.selectShipper('');
  expect(shown().routes).toBe('3');
  waybills.selectShipper('B');
  expect(shown()).toEqual({ routes: '2', balance: 0, waybills: 0 });
  // Choosing B has dropped route 3 for good, so it doesn't come back here.
  waybills.selectShipper('');
  expect(shown().routes).toBe('1,2,3,4');
});
