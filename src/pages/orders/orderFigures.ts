import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import type { OrderStatistics } from './models.ts';
import { energyGoodsTotal } from './orderRules.ts';

export interface OrderFigure {
  label: string;
  value: string;
}

/**
 * Returns the totals with their labels: the site's income and discounts, and the numbers. Shows "--" until
 * they are loaded.
 */
export function orderFigures(
  statistics: OrderStatistics | null | undefined,
): Record<'sums' | 'counts', OrderFigure[]> {
  const figure = (label: string, value: (counted: OrderStatistics) => string): OrderFigure => ({
    label,
    value: statistics ? value(statistics) : '--',
  });
  const unit = statistics?.goodsUnit;
  return {
    sums: [
      figure('实收总额(元)', (counted) => twoDecimals(counted.sumSiteConfirmPrice)),
      figure('优惠总额(元)', (counted) => twoDecimals(counted.sumSiteTotalDiscount)),
    ],
    counts: [
      figure('已完成订单数', (counted) => allDecimals(counted.orderCount)),
      figure(unit ? `核销总量(${unit})` : '核销总量', (counted) => allDecimals(energyGoodsTotal(counted))),
      figure('订单总额(元)', (counted) => allDecimals(counted.sumActualAmount)),
    ],
  };
}
