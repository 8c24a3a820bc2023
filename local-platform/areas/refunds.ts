/*
 * Moves orders between states when a refund or cancellation is requested, confirmed or withdrawn.
 * Each route finds the order for the account and passes it to `move`, which checks the state.
 * Money and stock follow only after that check, so a repeated request fails before it can give
 * anything back twice.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Order, OrderState } from '../orders/newOrder.ts';
import { timestamp } from '../timestamp.ts';
import { earnings } from './earnings.ts';
import { orderNotices } from './orderNotices.ts';
import { orders } from './orders.ts';
import { shopSales } from './shopSales.ts';
import { sites } from './sites.ts';

/** Cancelled and refunded orders. */
export function refunds({ mall, use }: Platform) {
  const { giveBack } = use(earnings);
  const { findOrder } = use(orders);
  const { notifyReturned } = use(orderNotices);
  const { recordSale } = use(shopSales);
  const { siteOf } = use(sites);

  // Changes the shared order in place. A wrong `from` state throws before anything is written.
  function move(order: Order, from: OrderState, to: OrderState, changes: Partial<Order>) {
    if (order.state !== from) throw new ApiError('订单状态已变化，请刷新后重试');
    Object.assign(order, { state: to, ...changes });
    // Going back to 'paid' means that the refund was withdrawn, so nothing was returned and no
    // notice is due.
    if (to !== 'paid') notifyReturned(order);
  }

  mall.put('/site/api/orders/:id/refund', ({ account, params, query, body }) => {
    const order = findOrder(account, params.id);
    const now = timestamp();
    if (query.refundChannel === 'SUPPLIER') {
      // An account without a site gets undefined here and is refused like a site without the
      // permission.
      if (!siteOf(account.mainBizAccountId)?.allowOrderRefund || order.siteGoodsType !== 'energy') {
        throw new ApiError('当前订单不可退款，请联系客服处理');
      }
      // This refund needs no confirmation: application and refund get the same time.
      move(order, 'paid', 'refund', { refundReason: '站点发起退款', refundApplyTime: now, refundTime: now });
      return giveBack(account.mainBizAccountId, order);
    }
    const isComplete =
      query.reason && query.refundUserId === account.mainBizAccountId && body.id === params.id;
    if (!isComplete || order.categoryCode !== 'JCZ') throw new ApiError('该订单不支持取消');
    move(order, 'waiting_write_off', 'cancel', { refundReason: query.reason, refundTime: now });
  });

  mall.put('/site/api/orders/:id/refund-confirm', ({ account, params }) => {
    const order = findOrder(account, params.id);
    move(order, 'wait_market_confirm', 'refund', { refundTime: timestamp() });
    recordSale(order, 'REFUND');
    giveBack(account.mainBizAccountId, order);
  });

  mall.put('/site/api/orders/:id/refund-cancel', ({ account, params }) => {
    // Clears what the application had left on the order, so that it looks like a paid one again.
    const changes = { refundApplyTime: null, refundReason: null, remark: null };
    move(findOrder(account, params.id), 'wait_market_confirm', 'paid', changes);
  });
}
