import { twoDecimals } from '#common/format/amounts.ts';
import type { TextStyle } from '#kv_ui/textStyle.ts';
import type { OrderListItem, OrderStatistics } from './models.ts';

const states = new Map<string | null, { label: string; style: TextStyle }>([
  ['waiting_write_off', { label: '待核销', style: 'tangerine24' }],
  ['paid', { label: '已完成', style: 'green24' }],
  ['cancel', { label: '已取消', style: 'hint24' }],
  ['wait_market_confirm', { label: '待审批退款', style: 'tangerine24' }],
  ['refund', { label: '已退款', style: 'hint24' }],
]);

/**
 * Returns the name of a state for the filter, the spreadsheet and the details of energy orders, or "" if it
 * has none there.
 */
export const stateLabel = (state: string | null): string => states.get(state)?.label ?? '';

/** Returns the style of the tag on an order's card. */
export const stateStyle = (state: string | null): TextStyle | undefined => states.get(state)?.style;

/** Returns a shorter name for cards and the details of goods. */
export const shortStateLabel = (state: string | null): string =>
  state === 'wait_market_confirm' ? '待审批' : stateLabel(state);

/** Returns the current name of a state. The former system used 已核销 for 已完成. */
export const historyStateLabel = (state: string | null): string =>
  state === '已核销' ? '已完成' : (state ?? '');

/** Whether the site itself has paid freight in advance for this order. */
export const isAdvancedBySite = (
  order: Pick<OrderListItem, 'advanceType' | 'waybillPledgeAmount'>,
): boolean => order.advanceType?.toLowerCase() === 'site' && (order.waybillPledgeAmount ?? 0) > 0;

type KindAndState = Pick<OrderListItem, 'siteGoodsType' | 'state'>;

/**
 * Whether the order's amount was refunded to the driver or a refund was requested. Always false for
 * supply-chain goods, because their amount is the site's fee, not the driver's payment.
 */
export const isSumReturned = ({ siteGoodsType, state }: KindAndState): boolean =>
  siteGoodsType !== 'supplier_product' && (state === 'wait_market_confirm' || state === 'refund');

/** Returns the label of the order's amount. */
export function amountLabel(order: KindAndState): string {
  if (order.state === 'waiting_write_off') return '待收金额';
  return isSumReturned(order) ? '退款金额' : '实收金额';
}

/** Returns the labels for the parts of that amount and for the payments. */
export const paymentLabels = (order: KindAndState) =>
  isSumReturned(order)
    ? { title: '退款明细', payments: '退款方式/金额' }
    : { title: '实收明细', payments: '支付方式/金额' };

export const siteAmount = ({
  state,
  siteConfirmPrice,
}: Pick<OrderListItem, 'state' | 'siteConfirmPrice'>): string =>
  state === 'cancel' ? '--' : twoDecimals(siteConfirmPrice);

/** Whether the site can cancel the order. This is only possible for vehicle additives that weren't collected yet. */
export const isCancellable = ({
  categoryCode,
  state,
}: Pick<OrderListItem, 'categoryCode' | 'state'>): boolean =>
  categoryCode === 'JCZ' && state === 'waiting_write_off';

/**
 * Returns the total of one kind of energy. The service chooses the kind, because litres, kilograms and
 * kilowatt-hours can't be added.
 */
export function energyGoodsTotal(sums: OrderStatistics): number {
  switch (sums.categoryCode) {
    case 'LNG':
      return sums.sumLNGGoodsNum ?? 0;
    case 'CY':
      return sums.sumCYGoodsNum ?? 0;
    case 'JC':
      return sums.sumJCGoodsNum ?? 0;
    case 'D':
      return sums.sumDGoodsNum ?? 0;
    default:
      return 0;
  }
}
