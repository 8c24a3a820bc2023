import { rounded } from '../amounts.ts';
import type { Order } from '../orders/newOrder.ts';
import { pick } from '../pick.ts';
import type { Entry } from './ledger.ts';

/**
 * Returns the income of a redeemed order. Freight that the site has paid in advance is added to its credit
 * account.
 */
export function incomesOf(order: Order): Entry[] {
  const { waybillPledgeAmount: advanced = 0, payTime, siteConfirmPrice } = order;
  const entry = {
    businessType:
      'siteProductionMeansToSiteAmount' in order ? 'PRODUCTION_MEANS_PAYMENT' : 'MARKET_ORDER_WRITE_OFF',
    operateType: 'IN',
    sourceId: order.id,
    paymentSource: order.pickupSiteId ? 'SUPPLIER_ORDER' : undefined,
    createTime: payTime ?? undefined,
    detail: {
      ...describe(order),
      // Doesn't include the platform's allowance, which has its own line.
      paymentToSiteTotalAmount: order.actualAmount,
      platformAllowanceToSiteAmount: order.platformAllowanceToSiteAmount,
      advanceType: order.advanceType?.toLowerCase(),
      waybillPledgeToSiteAmount: advanced,
      siteProfit: order.siteProfit,
      siteLaborPrice: order.siteLaborPrice,
    },
  } satisfies Partial<Entry>;
  return split(entry, siteConfirmPrice, advanced);
}

/** Returns the refunds of an order that was refunded after it had been redeemed. */
export function refundsOf(order: Order): Entry[] {
  const { refundTime, siteConfirmPrice, waybillPledgeAmount } = order;
  const entry = {
    businessType: 'MARKET_ORDER_USER_REFUND',
    operateType: 'OUT',
    sourceId: order.id,
    createTime: refundTime ?? undefined,
    detail: describe(order),
  } satisfies Partial<Entry>;
  return split(entry, siteConfirmPrice, waybillPledgeAmount).map((refund) => ({
    ...refund,
    detail: { ...refund.detail, refundAmount: refund.tradeAmount },
  }));
}

function split(entry: Omit<Entry, 'tradeAmount'>, total: number, advanced = 0): Entry[] {
  const paid = { ...entry, tradeAmount: rounded(total - advanced) };
  return advanced ? [paid, { ...entry, accountType: 'CREDIT_ACCOUNT', tradeAmount: advanced }] : [paid];
}

const describe = (order: Order) =>
  pick(
    order,
    'categoryCode',
    'goodsNum',
    'goodsSkuData',
    'goodsSpuName',
    'goodsUnit',
    'orderCode',
    'payTime',
    'siteGoodsSkuName',
    'truckNumber',
  );
