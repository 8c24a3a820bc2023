import { rounded } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { commissionOf } from '../finance/commission.ts';
import { newWithdrawal } from '../finance/newWithdrawal.ts';
import { withdrawalNotice } from '../finance/withdrawalNotice.ts';
import type { Order } from '../orders/newOrder.ts';
import { daysAgo, timeOf } from '../timestamp.ts';
import { advancePayments } from './advancePayments.ts';
import { earnings } from './earnings.ts';
import { finance } from './finance.ts';
import { notices } from './notices.ts';
import { orders } from './orders.ts';
import { sites } from './sites.ts';

/** Payments at the demo sites in the three months before the mock backend was started. */
export function pastMovements({ use }: Platform) {
  const { balanceOf, writeOff } = use(advancePayments);
  const { earn, giveBack } = use(earnings);
  const { book, bringForward, walletOf } = use(finance);
  const { store } = use(notices);
  const { ordersAt } = use(orders);
  const { siteOf, station, fillingStation } = use(sites);

  /**
   * Books the redeemed orders of a site. They cover only some weeks, so copies of them are booked for the
   * time before.
   */
  function sell(userId: string) {
    const sold = ordersAt(siteOf(userId)?.id).filter(({ payTime }) => payTime);
    const earlier = [25, 50].flatMap((days) =>
      sold.filter((_, number) => number % 3 !== days % 3).map((order) => shift(order, days)),
    );
    for (const order of [...earlier, ...sold]) {
      earn(userId, order);
      if (order.state === 'refund') giveBack(userId, order);
    }
  }

  const owner = station.userId;
  const card = { bankName: '工商银行', accNum: '6222000000001234567' };
  sell(owner);
  for (const [days, amount] of [
    [66, 2860.5],
    [37, 3140],
    [9, 2400],
  ] as const) {
    // Freight paid in advance has been returned: it moves from the credit account to the wallet.
    const time = daysAgo(days);
    const settlement = { tradeAmount: amount, createTime: time, detail: {} };
    book(owner, {
      ...settlement,
      accountType: 'CREDIT_ACCOUNT',
      businessType: 'CREDIT_ACCOUNT_OUT',
      operateType: 'OUT',
    });
    book(owner, { ...settlement, businessType: 'FREIGHT_PAY_PAID_SETTLE', operateType: 'IN' });
    store(
      { bizAccountId: owner },
      'supplier_waybill_pledge_settlement_skip_flag',
      { settleAmount: amount, siteName: station.siteName, settleTime: time },
      time,
    );
  }
  for (const [days, amount, withdrawStatus] of [
    [61, 12_000, '2'],
    [47, 26_000, '2'],
    [33, 18_000, '3'],
    [32.9, 18_000, '2'],
    [12, 38_000, '2'],
    [4.2, 15_000, '2'],
    [2.3, 16_000, '2'],
    // None is from today, so that today's free amount is unused.
    [1.1, 5600, '2'],
  ] as const) {
    const withdrawal = book(owner, {
      ...newWithdrawal(card, amount, commissionOf(amount)),
      withdrawStatus,
      createTime: daysAgo(days),
    });
    store({ bizAccountId: owner }, ...withdrawalNotice(withdrawal), withdrawal.updateTime);
  }
  bringForward(walletOf(owner), 12_680.5);
  bringForward(walletOf(owner, 'CREDIT_ACCOUNT'), 8200, -36_500.5);

  sell(fillingStation.userId);
  writeOff(fillingStation, rounded(balanceOf(fillingStation.id) - 48_260.75), daysAgo(34));
  bringForward(walletOf(fillingStation.userId), 3250);
}

/** Returns a copy of an order from this many days earlier. It isn't in the list of orders. */
function shift(order: Order, days: number): Order {
  const at = (time: string | null) => time && daysAgo(days, timeOf(time));
  const orderTime = daysAgo(days, timeOf(order.orderTime));
  return {
    ...order,
    orderCode: `DD${orderTime.replace(/\D/g, '')}${order.orderCode.slice(-4)}`,
    orderTime,
    payTime: at(order.payTime),
    refundTime: at(order.refundTime),
  };
}
