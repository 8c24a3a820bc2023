import type { Platform } from '../createPlatform.ts';
import { incomesOf, refundsOf } from '../finance/orderMovements.ts';
import type { Order } from '../orders/newOrder.ts';
import { timestamp } from '../timestamp.ts';
import { advancePayments } from './advancePayments.ts';
import { finance } from './finance.ts';
import { sites } from './sites.ts';

/** Earnings of the sites' owners from orders. */
export function earnings({ use }: Platform) {
  const { book } = use(finance);
  const { writeOff } = use(advancePayments);
  const { siteOf } = use(sites);

  return {
    /** Books the income of a redeemed order. */
    earn(userId: string, order: Order): void {
      for (const income of incomesOf(order)) book(userId, income);
      const site = siteOf(userId);
      if (site?.cooperationMode === 'PREPAY') {
        writeOff(site, order.siteConfirmPrice, order.payTime ?? timestamp());
      }
    },

    /** Books the refund of a redeemed order. */
    giveBack(userId: string, order: Order): void {
      for (const refund of refundsOf(order)) book(userId, refund);
    },
  };
}
