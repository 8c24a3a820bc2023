/*
 * Turns supply goods and a list of orders into three plain records: a site's stock entry, a list
 * entry and a detail page. Nothing is stored, so each call counts the orders again and its figures
 * follow from the list passed in. The list and detail records share the helpers for
 * specifications, pictures and sales, while the stock entry uses the counting helper directly. The
 * detail record also reads the clock, so its result can change between calls.
 */
import type { SupplyGoods } from '../areas/supplySeeds.ts';
import { type Order, skuDataOf } from '../orders/newOrder.ts';

/** Returns a site's record of goods that it hands out. The stock follows from its orders. */
export function pickupStoreRecord(siteId: string, goods: SupplyGoods, orders: readonly Order[]) {
  const { siteProfitPrice, laborPrice } = goods.ordered.store;
  // Goods waiting for their write-off still belong to the total and leave it once their order has
  // one of these two states. With 20 delivered, 3 in these states and 2 waiting, the total is 17,
  // of which 15 are available.
  const totalStock = goods.delivered - countOf(goods, orders, 'paid', 'wait_market_confirm');
  const frozenStock = countOf(goods, orders, 'waiting_write_off');
  return {
    id: goods.recordId,
    siteId,
    platformProductId: goods.productId,
    totalStock,
    availableStock: totalStock - frozenStock,
    frozenStock,
    chargeLaborFee: laborPrice ? 1 : 0,
    laborFee: laborPrice,
    maintenanceService: goods.laborFee ? 1 : 0,
    profitType: 1,
    profitAmount: siteProfitPrice,
  };
}

/** Returns the goods in the format of a list. */
export function platformProduct(goods: SupplyGoods, orders: readonly Order[]) {
  const { ordered, pictures } = goods;
  return {
    id: goods.productId,
    skuId: ordered.goodsSkuId,
    productName: goods.name,
    mainUrl: pictures[0],
    marketPrice: goods.marketPrice,
    salePrice: goods.price,
    minPurchaseQuantity: goods.minPurchase ?? 1,
    soldQuantity: soldCount(goods, orders),
    unit: goods.unit,
    shelfStatus: goods.isOffShelf ? 0 : 1,
    supplierName: goods.storeName,
    specifications: specificationsOf(goods),
    images: pictures.map(picture(1)),
  };
}

/** Returns the details of the goods. */
export function platformProductDetail(goods: SupplyGoods, orders: readonly Order[]) {
  const { detail, minPurchase = 1, offer, offerEnds, price } = goods;
  // Rounds up, so 500 ms left still give 1. At the end itself it is 0, and the fields of the offer
  // are left out.
  const secondsLeft = Math.ceil((offerEnds - Date.now()) / 1000);
  return {
    id: goods.productId,
    platformProductId: goods.productId,
    productName: goods.name,
    mainImages: goods.pictures.map(picture(1)),
    detailImages: typeof detail === 'string' ? [] : detail.map(picture(2)),
    productDetail: typeof detail === 'string' ? detail : '',
    productDetailType: typeof detail === 'string' ? 1 : 2,
    marketPrice: goods.marketPrice,
    salePrice: price,
    minPurchaseQuantity: minPurchase,
    soldCount: soldCount(goods, orders),
    shelfStatus: goods.isOffShelf ? 0 : 1,
    slogan: goods.slogan,
    tags: goods.tags,
    unit: goods.unit,
    storeName: goods.storeName,
    storeAvatar: goods.ordered.store.storeAvatar,
    specifications: specificationsOf(goods),
    ...(offer &&
      secondsLeft > 0 && {
        isPackage: true,
        packageQuantity: offer.quantity,
        unitPrice: offer.unitPrice,
        expireRemainSecond: String(secondsLeft),
      }),
  };
}

const specificationsOf = ({ ordered, specifications }: SupplyGoods) => ({
  skuCode: ordered.goodsSkuId,
  spuName: ordered.goodsSpuName,
  categoryId: ordered.categoryId,
  categoryCode: ordered.categoryCode,
  categoryName: ordered.categoryName,
  firstCategoryName: ordered.firstCategoryName,
  logoUrl: ordered.store.storeAvatar,
  skuData: skuDataOf(specifications),
});

/**
 * `map` passes the index as second argument, so `sortOrder` starts at 0 in each list.
 */
const picture = (imageType: number) => (imageUrl: string, sortOrder: number) => ({
  imageType,
  imageUrl,
  sortOrder,
});

const soldCount = (goods: SupplyGoods, orders: readonly Order[]) =>
  goods.soldElsewhere + countOf(goods, orders, 'paid', 'wait_market_confirm');

/**
 * Adds up pieces, not orders; without a match the sum is 0.
 */
function countOf({ ordered }: SupplyGoods, orders: readonly Order[], ...states: Order['state'][]) {
  return orders
    .filter(({ goodsSkuId, state }) => goodsSkuId === ordered.goodsSkuId && states.includes(state))
    .reduce((sum, { goodsNum }) => sum + goodsNum, 0);
}
