import { money, plain } from '#common/format/amounts.ts';
import type { OrderStatistics } from './models.ts';
import { energyGoodsTotal } from './orderRules.ts';

export interface OrderFigure {
  label: string;
  value: string;
}

/** What the site got, and what it gave for it; zeros until that has been counted. */
export const orderFigures = (
  statistics: OrderStatistics | null,
): Record<'sums' | 'counts', OrderFigure[]> => ({
  sums: [
    { label: '实收总额(元)', value: money(statistics?.sumSiteConfirmPrice) },
    { label: '优惠总额(元)', value: money(statistics?.sumSiteTotalDiscount) },
  ],
  counts: [
    { label: '已完成订单数', value: plain(statistics?.orderCount) },
    {
      label: `核销总量(${statistics?.goodsUnit ?? ''})`,
      value: plain(statistics && energyGoodsTotal(statistics)),
    },
    { label: '订单总额(元)', value: plain(statistics?.sumActualAmount) },
  ],
});
