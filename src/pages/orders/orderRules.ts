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

/** For the filter, the spreadsheet and the details of energy orders; "" for a state that has no name there. */
export const stateLabel = (state: string | null): string => states.get(state)?.label ?? '';

/** Of the tag on its card. */
export const stateStyle = (state: string | null): TextStyle | undefined => states.get(state)?.style;

/** For cards and the details of goods, where space is short. */
export const shortStateLabel = (state: string | null): string =>
  state === 'wait_market_confirm' ? '待审批' : stateLabel(state);

/** The former system called 已核销 what is 已完成 now. */
export const historyStateLabel = (state: string | null): string =>
  state === '已核销' ? '已完成' : (state ?? '');

/** The site itself has advanced freight for this order. */
export const isAdvancedBySite = (
  order: Pick<OrderListItem, 'advanceType' | 'waybillPledgeAmount'>,
): boolean => order.advanceType?.toLowerCase() === 'site' && (order.waybillPledgeAmount ?? 0) > 0;

type KindAndState = Pick<OrderListItem, 'siteGoodsType' | 'state'>;

/**
 * The sum of the order is the driver's again, or has been asked back. Never that of supply-chain goods: it is the
 * site's fees, not what the driver has paid.
 */
export const isSumReturned = ({ siteGoodsType, state }: KindAndState): boolean =>
  siteGoodsType !== 'supplier_product' && (state === 'wait_market_confirm' || state === 'refund');

/** What the sum of an order is to the site. */
export function amountLabel(order: KindAndState): string {
  if (order.state === 'waiting_write_off') return '待收金额';
  return isSumReturned(order) ? '退款金额' : '实收金额';
}

/** What stands above the parts of that sum, and before the ways in which it was paid. */
export const paymentLabels = (order: KindAndState) =>
  isSumReturned(order)
    ? { title: '退款明细', payments: '退款方式/金额' }
    : { title: '实收明细', payments: '支付方式/金额' };

export const siteAmount = ({
  state,
  siteConfirmPrice,
}: Pick<OrderListItem, 'state' | 'siteConfirmPrice'>): string =>
  state === 'cancel' ? '--' : twoDecimals(siteConfirmPrice);

/** Of all goods, only vehicle additives may be called off by the site, and only before they are fetched. */
export const isCancellable = ({
  categoryCode,
  state,
}: Pick<OrderListItem, 'categoryCode' | 'state'>): boolean =>
  categoryCode === 'JCZ' && state === 'waiting_write_off';

/** Litres, kilograms and kilowatt hours don't add up: the services name the kind whose sum is shown. */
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
