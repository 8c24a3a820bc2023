import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import type { OrderState, OrderStatistics } from './models.ts';
import { amountLabel, energyGoodsTotal, siteAmount } from './orderRules.ts';

export interface OrderFigure {
  label: string;
  value: string;
}

/**
 * Returns the totals of energy orders in this state with their labels: the site's income and discounts, and the
 * numbers. Shows "--" until they are loaded.
 */
export function orderFigures(
  statistics: OrderStatistics | null | undefined,
  state: OrderState = 'paid',
): Record<'sums' | 'counts', OrderFigure[]> {
  const figure = (label: string, value: (counted: OrderStatistics) => string): OrderFigure => ({
    label,
    value: statistics ? value(statistics) : '--',
  });
  const unit = statistics?.goodsUnit;
  const sumLabel = amountLabel({ siteGoodsType: 'energy', state }).replace('金额', '总额');
  const [countLabel, quantityLabel] = state === 'paid' ? ['已完成订单数', '核销总量'] : ['订单数', '总量'];
  return {
    sums: [
      figure(`${sumLabel}(元)`, (counted) =>
        siteAmount({ state, siteConfirmPrice: counted.sumSiteConfirmPrice }),
      ),
      figure('优惠总额(元)', (counted) => twoDecimals(counted.sumSiteTotalDiscount)),
    ],
    counts: [
      figure(countLabel, (counted) => allDecimals(counted.orderCount)),
      figure(unit ? `${quantityLabel}(${unit})` : quantityLabel, (counted) =>
        allDecimals(energyGoodsTotal(counted)),
      ),
      figure('订单总额(元)', (counted) => allDecimals(counted.sumActualAmount)),
    ],
  };
}
