import type { Platform } from '../createPlatform.ts';
import type { ShopGoods } from '../goods/newShopGoods.ts';
import type { Goods, Order } from '../orders/newOrder.ts';
import { catalogue } from './catalogue.ts';
import { shopGoods } from './shopGoods.ts';
import { stockRecords } from './stockRecords.ts';

/** Orders for goods of the sites' shops, and their effect on the stock. */
export function shopSales({ use }: Platform) {
  const { category } = use(catalogue);
  const { shelf } = use(shopGoods);
  const { record } = use(stockRecords);

  const ordered = (goods: ShopGoods): Goods => ({
    siteGoodsType: 'single',
    categoryId: goods.categoryId,
    categoryCode: category(goods.categoryId).categoryCode,
    categoryName: goods.secondCategoryName,
    firstCategoryName: goods.firstCategoryName,
    goodsSkuId: goods.goodsSkuId,
    siteMallGoodsSkuId: goods.id,
    siteGoodsSkuName: goods.siteMallGoodsSkuName,
    goodsSpuName: goods.secondCategoryName,
    specifications: Object.fromEntries(
      goods.skuData.map(({ skuArgsName, skuArgsValue }) => [skuArgsName, skuArgsValue]),
    ),
    goodsUnit: goods.unit,
    unitPrice: goods.unitPrice,
    startQuantity: goods.startQuantity,
    siteGoodsSkuMainPicture: goods.mainPictures[0] ?? '',
  });

  /** Changes the stock when goods of an order were handed over or returned. */
  function recordSale(order: Order, businessType: 'SALE' | 'REFUND', time?: string): void {
    const goods = shelf.find(({ id }) => id === order.siteMallGoodsSkuId);
    if (!goods) return;
    const before = goods.stock;
    goods.stock = Math.max(before + (businessType === 'SALE' ? -order.goodsNum : order.goodsNum), 0);
    record(goods, businessType, before, time);
  }

  return {
    /** Returns the goods that drivers can order at a site, with their current price. */
    onSale: (siteId: string): Goods[] =>
      shelf
        .filter((goods) => goods.siteId === siteId && goods.state === 'ONLINE')
        .filter(({ stock, startQuantity }) => stock >= startQuantity)
        .map(ordered),

    recordSale,

    /** Applies the orders from before the mock backend was started, in the order of their time. */
    recordPastSales(orders: readonly Order[]): void {
      const moves = orders.flatMap((order) => [
        { order, type: 'SALE' as const, time: order.payTime ?? '' },
        { order, type: 'REFUND' as const, time: (order.state === 'refund' && order.refundTime) || '' },
      ]);
      const inTime = moves.filter(({ time }) => time).sort((a, b) => a.time.localeCompare(b.time));
      for (const { order, type, time } of inTime) recordSale(order, type, time);
    },
  };
}
