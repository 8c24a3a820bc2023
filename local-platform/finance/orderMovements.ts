import { rounded } from '../amounts.ts';
import type { Order } from '../orders/newOrder.ts';
import { pick } from '../pick.ts';
import type { Entry } from './ledger.ts';

/** What a site gets for an order that it has written off; freight that it has advanced is still owed to it. */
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
      // Without what the platform adds, which has a line of its own.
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

/** What an order takes back that was refunded after the site had written it off. */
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
