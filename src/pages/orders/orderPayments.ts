import { sumOf, twoDecimals } from '#common/format/amounts.ts';
import { isGoodsOrder, type OrderDetailModel } from './models.ts';
import { isAdvancedBySite } from './orderRules.ts';

/** Returns the driver's payments, one line for each: "微信￥12.00". */
export function orderPayments(order: OrderDetailModel): string[] {
  const isGoods = isGoodsOrder(order);
  const { freightAmount, waybillPledgeAmount } = order;
  const line = (way: string, amount: number | null) =>
    amount && amount > 0 ? [`${way}￥${twoDecimals(amount)}`] : [];
  const lines = [
    ...line('专属油气卡', order.siteProductionMeansToSiteAmount),
    ...line('生产资料', order.commonProductionMeansAmount),
    ...line('微信', order.wechatToSiteAmount),
    ...line('支付宝', isGoods ? order.alipayAmount : order.alipayToSiteAmount),
    ...line('运费', isGoods ? freightAmount : sumOf(freightAmount, waybillPledgeAmount)),
  ];
  if (!isGoods && isAdvancedBySite(order)) {
    lines.push(`(预支￥${twoDecimals(waybillPledgeAmount)} 可提现￥${twoDecimals(freightAmount)})`);
  }
  lines.push(...line('银行卡', order.fastAmount));
  if (!isGoods && order.useDeductionAmount === 1)
    lines.push(`返现抵扣金￥${twoDecimals(order.deductionAmount)}`);
  return lines;
}
