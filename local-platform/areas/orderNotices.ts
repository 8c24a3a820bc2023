/*
 * Tells the people of a site what happened to its orders. Each method finds the recipients with
 * `staffOf` and builds the content from the order, mostly with `payment` and `cancellation`. The
 * `notify…` methods report something that happens now, while `storePastNotices` files notices
 * under the earlier times of the orders. Both ways share the same content, so old and new notices
 * look alike.
 */
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { type Order, siteIdOf } from '../orders/newOrder.ts';
import { accounts } from './accounts.ts';
import { notices } from './notices.ts';
import { sites } from './sites.ts';

/** Notices about orders for the owner and the staff of a site. */
export function orderNotices({ use }: Platform) {
  const { people } = use(accounts);
  const { siteOf } = use(sites);
  const { store, notify } = use(notices);

  // Evaluated for each notice, so it uses the accounts and sites as they are at that moment. The
  // site is the one that `siteIdOf` returns for the order.
  const staffOf = (order: Order) =>
    people.filter(({ mainBizAccountId }) => siteOf(mainBizAccountId)?.id === siteIdOf(order));

  return {
    notifyPaid(order: Order) {
      for (const person of staffOf(order)) notify(person, 'mall_order_pay_supplier', payment(order));
    },

    notifyReturned(order: Order) {
      for (const person of staffOf(order))
        notify(person, 'owner_cancel_mall_order_publish', cancellation(order));
    },

    /** Not sent to the person who has redeemed the order. */
    notifyWrittenOff(order: Order, by: Account) {
      const { orderCode, truckNumber, siteConfirmPrice } = order;
      // The price has two decimals in the text, so 300 appears as 300.00.
      const content = `${by.name}已核销${truckNumber}的订单${orderCode}，实收${siteConfirmPrice.toFixed(2)}元`;
      for (const person of staffOf(order)) {
        // Compares objects, not ids, so `by` must be the very object from `people`. A copy of it
        // would get the notice too.
        if (person !== by) notify(person, 'site_message_push', { title: '核销通知', content });
      }
    },

    /** Stores notices about orders from before the mock backend was started. */
    storePastNotices(orders: readonly Order[]) {
      for (const order of orders) {
        for (const person of staffOf(order)) {
          store(person, 'mall_order_pay_supplier', payment(order), order.userPayTime);
          // Every order has a payment notice, but only cancelled and refunded ones get a second
          // notice, filed under the time of the refund.
          if (order.state !== 'cancel' && order.state !== 'refund') continue;
          store(person, 'owner_cancel_mall_order_publish', cancellation(order), order.refundTime ?? '');
        }
      }
    },
  };
}

/**
 * An order with a `pickupSiteId` is announced as `orderSupplierGoods`, one without it as
 * `orderGoods`.
 */
const payment = ({ truckNumber, pickupSiteId, siteConfirmPrice, userPayTime }: Order) => ({
  truckNumber,
  orderGoodsType: pickupSiteId ? 'orderSupplierGoods' : 'orderGoods',
  siteConfirmPrice,
  orderTime: userPayTime,
});

/**
 * The reason and the time can be missing in an order. They are sent as empty text then.
 */
const cancellation = ({ orderCode, userName, truckNumber, userPhone, refundReason, refundTime }: Order) => ({
  orderNumber: orderCode,
  userName,
  truckNumber,
  userPhone,
  reason: refundReason ?? '',
  cancelTime: refundTime ?? '',
});
