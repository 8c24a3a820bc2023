import { newId } from '../newId.ts';
import type { Goods } from '../orders/newOrder.ts';

/** Goods of a platform shop that a site keeps and hands out, as its stock of them says. */
export function pickupStoreProduct(siteId: string, goods: Goods, totalStock: number) {
  const { laborPrice = 0, siteProfitPrice = 0, storeName } = goods.store ?? {};
  const platformProductId = newId();
  const frozenStock = 2;
  return {
    id: newId(),
    siteId,
    platformProductId,
    totalStock,
    availableStock: totalStock - frozenStock,
    frozenStock,
    chargeLaborFee: laborPrice ? 1 : 0,
    laborFee: laborPrice,
    maintenanceService: 1,
    profitType: 1,
    profitAmount: siteProfitPrice,
    rspDTO: {
      id: platformProductId,
      skuId: goods.goodsSkuId,
      productName: goods.siteGoodsSkuName,
      mainUrl: goods.siteGoodsSkuMainPicture,
      marketPrice: goods.unitPrice,
      salePrice: goods.unitPrice,
      minPurchaseQuantity: 1,
      totalStock,
      remainingStock: totalStock,
      soldQuantity: 16,
      unit: goods.goodsUnit,
      shelfStatus: 1,
      supplierName: storeName,
      specifications: {
        skuCode: goods.goodsSkuId,
        spuName: goods.goodsSpuName,
        categoryId: goods.categoryId,
        categoryCode: goods.categoryCode,
        categoryName: goods.categoryName,
        firstCategoryName: goods.firstCategoryName,
      },
      images: [{ imageType: 1, imageUrl: goods.siteGoodsSkuMainPicture, sortOrder: 0 }],
    },
  };
}
