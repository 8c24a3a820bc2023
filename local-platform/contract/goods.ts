import { array, literal, number, strictObject, string, union, type ZodType } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { digits, either, emptyText, id, noValue, page, text, time, typedAmount } from './shapes.ts';

const state = literal(['ONLINE', 'OFFLINE']);
const chosenSpecification = { skuArgsId: id, skuArgsName: text, skuArgsValue: text };

const shopGoods = {
  siteMallGoodsSkuName: text,
  siteMallGoodsType: literal('SINGLE'),
  siteId: id,
  source: literal('SITE'),
  state,
  categoryId: id,
  categoryName: text,
  /** Null in new goods, like `secondCategoryName`. */
  firstCategoryName: text.or(noValue),
  secondCategoryName: text.or(noValue),
  goodsSkuId: id,
  goodsSpuId: id,
  skuData: array(strictObject({ ...chosenSpecification, specificationId: id })).min(1),
  unitPrice: number(),
  unit: text,
  unitType: literal(['SYSTEM', 'CUSTOM']),
  startQuantity: number().int(),
  stock: number().int(),
  siteMallAddressId: id,
  sitMallAddressStr: text,
  /** File ids, like `detailPictures`. */
  mainPictures: array(id).min(1),
};

/** Goods are described by a text or by pictures. */
const shopGoodsWith = (goodsId: ZodType) =>
  either(
    { ...shopGoods, id: goodsId, description: text, detailPictures: array(id).length(0) },
    { ...shopGoods, id: goodsId, description: union([emptyText, noValue]), detailPictures: array(id).min(1) },
  );

/** Goods of the site's own shop, goods of the platform that the site hands out, and the stock. */
export const goods: Endpoints = {
  'POST /mall/site/api/page/condition/sites/:siteId/site-mall-goods/site-mall-goods-skus': {
    body: { siteId: id, goodsName: string(), ...page, state, categoryIdList: array(id).max(1) },
  },
  // Code "404": the goods were deleted.
  'GET /mall/site/api/site-mall-goods-skus/:id': { query: { id: id.optional() } },
  'POST /mall/site/api/site-mall-goods-skus': { body: shopGoodsWith(noValue) },
  'PUT /mall/site/api/site-mall-goods-skus/:id': { body: shopGoodsWith(id) },
  'DELETE /mall/site/api/site-mall-goods-skus/:id': { type: 'form', body: { id } },
  'PUT /mall/site/api/site-mall-goods-skus/:id/online': { body: { id } },
  'PUT /mall/site/api/site-mall-goods-skus/:id/offline': { body: { id } },
  // `stock` is the old value, `currentStock` the new one.
  'PUT /mall/site/api/site-mall-goods-skus/:id/stock': {
    body: { stock: digits, currentStock: digits, businessType: literal('SITE'), id },
  },
  // Changes of the stock. Without `categoryIdList`, those of packages.
  'POST /mall/site/api/page/condition/sites/:siteId/stock-detail/site-mall-goods-skus': {
    body: {
      siteId: id,
      startTime: time.or(emptyText),
      endTime: time.or(emptyText),
      ...page,
      categoryIdList: array(id).max(1).optional(),
    },
  },

  // The categories for which a shop has goods, and all categories.
  'GET /mall/product/api/categories/nonEnergySecondCategory': { query: { siteId: id } },
  'POST /bff/gas-station-bff/api/site-mall-goods/goods-specifications-args/mall-goods-category': {},
  // The specifications that goods of a category need, such as the size of a tyre.
  'GET /mall/product/api/categories/:categoryId/specifications': { query: { categoryId: id } },
  // Returns `goodsSkuId` and `goodsSpuId` for the selected specifications.
  'POST /mall/product/api/goods-spus/check-info/goods-skus': {
    body: { categoryId: id, skuData: array(strictObject(chosenSpecification)) },
  },

  // Energy: categories, and what the site sells.
  'POST /mall/product/api/page/condition/categories': { body: page },
  'POST /mall/site/api/condition/sites/site-goods/site-goods-skus': {
    body: { ...page, siteId: id, categoryId: id.optional() },
  },

  // Goods of the platform.
  'POST /mall/store/api/page/condition/site/pickup-store': { body: { ...page, siteId: id } },
  'GET /mall/store/api/pickup-store/:id': { type: 'form' },
  'GET /bff/gas-station-bff/api/site-mall-goods/platform-product/:id': { type: 'form' },
  'PUT /mall/store/api/pickup-store/labor-fee/operate/:id': { body: { laborFee: number() } },

  // Diesel that the site has bought. `id` is the site's.
  'POST /mall/site/api/page/condition/sites/:siteId/purchase-oil': {
    body: { id, categoryId: id.or(emptyText), ...page },
  },
  'GET /mall/site/api/sites/:siteId/purchase-oil/total': { type: 'form' },
  'POST /mall/site/api/sites/:siteId/purchase-oil': {
    body: {
      /** The owner's account, in contrast to the list. */
      id,
      /** The user's name. "" if the app couldn't load it. */
      operator: string(),
      /** "" if the platform has no category for diesel. */
      categoryId: id.or(emptyText),
      purchaseNum: typedAmount,
      purchaseAmount: typedAmount,
      purchaseTime: time,
      purchasePicture: id.or(emptyText),
      siteId: id,
    },
  },
  // Litres that drivers have ordered but not collected.
  'GET /data/mall-site/site/estimate-write-off': { query: { siteId: id }, success: 200 },
  'GET /bff/gas-station-bff/api/count/sites/:siteId/stock': {},
};
