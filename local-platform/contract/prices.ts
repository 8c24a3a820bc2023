import { array, literal, number, strictObject, string } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import {
  digits,
  either,
  emptyText,
  id,
  noValue,
  page,
  position,
  radius,
  text,
  time,
  typedAmount,
} from './shapes.ts';

const discount = {
  siteGoodsSkuId: id,
  siteId: id,
  sitePromotionDiscountAmount: typedAmount,
  id: id.or(noValue),
};

const advertisement = {
  description: text,
  siteId: id,
  /** With `days`, the time at which the user has selected them. */
  siteBargainEndTime: time,
  days: number().int().optional(),
  id: id.optional(),
};

/** Prices of energy, discounts, special prices for drivers on certain routes, and advertisements. */
export const prices: Endpoints = {
  'GET /mall/site/api/sites/:siteId/site-goods/site-goods-spu/site-goods-skus/:skuId': {},
  'PUT /bff/gas-station-bff/api/sites/:siteId/site-goods/:siteGoodsId/site-goods-skus/:skuId/edit-market-price':
    {
      body: { marketPrice: typedAmount, siteId: id, siteGoodsId: id, id },
    },
  // Prices and sold quantities near the site.
  'POST /mall/site/api/business/condition/market/map/marketing-site-info': {
    body: either(
      { ...position, radius, siteId: id, goodsSkuId: id },
      {
        ...position,
        radius,
        siteId: id,
        flag: literal(true),
        categoryId: id,
        goodsSkuIds: array(id).length(1),
      },
    ),
  },

  'GET /mall/site/api/sites/:siteId/site-goods/site-goods-skus/site-goods-sku-promotion-prices': {
    type: 'form',
  },
  // Starts a discount. Code "edit": another one is running. To replace it, send the request again with `data` as `id`.
  'POST /mall/site/api/sites/:siteId/site-goods/site-goods-skus/:skuId/site-goods-sku-promotion-prices': {
    body: either(
      { ...discount, days: number().int(), sitePromotionEndTime: emptyText },
      { ...discount, days: noValue, sitePromotionEndTime: time },
    ),
  },
  // Ends a running discount.
  'PUT /mall/site/api/sites/:siteId/site-goods/site-goods-skus/:skuId/site-goods-sku-promotion-prices/:id/invalid':
    {
      type: 'form',
    },
  // Removes one that has ended from the list.
  'DELETE /mall/site/api/sites/:siteId/site-goods/site-goods-skus/:skuId/site-goods-sku-promotion-prices/:id':
    {
      type: 'form',
    },

  // Special prices for drivers on certain routes. The platform creates them, not the app.
  'POST /mall/site/api/page/condition/site-goods-sku-bargain-price': {
    body: {
      condition: strictObject({ siteId: id, status: literal(['notStart', 'start', 'end']) }),
      ...page,
    },
  },
  'POST /mall/site/api/condition/site-goods-sku-bargain-price': {
    body: { siteId: id, status: literal('notStart,start'), siteGoodsSkuId: id },
  },
  'GET /mall/site/api/site-goods-sku-bargain-price/:id': { type: 'form' },
  'PUT /bff/gas-station-bff/api/site/site-goods-sku-bargain-price': {
    body: {
      id,
      siteId: id,
      siteGoodsSkuId: id,
      status: literal(['notStart', 'start']),
      routeIds: array(id).min(1),
      siteBargainPrice: number(),
      siteBargainStartTime: time,
      siteBargainEndTime: time,
      description: text,
    },
  },
  // Ends it.
  'DELETE /mall/site/api/site-goods-sku-bargain-price/:id': { type: 'form', body: { id } },

  // Advertisements. Their paths differ from those of special prices only by an "s".
  'GET /bff/gas-station-bff/api/site/site-goods-sku-bargain-prices/sites/:siteId': {
    query: { pageNum: digits, pageSize: digits, siteId: id },
  },
  // Code "edit" as for discounts.
  'POST /bff/gas-station-bff/api/site/site-goods-sku-bargain-prices': {
    body: either(
      { ...advertisement, routesPromotionFlag: literal(false) },
      {
        ...advertisement,
        routesPromotionFlag: literal(true),
        sitePromoteSeatId: id,
        promoteRadius: literal(['5000', '10000', '15000', '20000', '25000']),
        // As the endpoint below has returned them.
        truckIds: string().optional(),
        userIds: string().optional(),
        vehicleCount: string().optional(),
      },
    ),
  },
  // Returns the trucks on routes within a radius in metres.
  'GET /bff/gas-station-bff/api/site/site-goods-sku-bargain-prices/:siteId/vicinity-route-transport-truck/:radius':
    {},
  // Returns whether the site may send an advertisement to trucks, and the id of that right: `sitePromoteSeatId`.
  'GET /bff/gas-station-bff/api/site/site-goods-sku-bargain-prices/:siteId/site-promote-configs': {
    query: { siteId: id },
  },
  // Ends a running advertisement.
  'PUT /mall/site/api/site-goods-sku-bargain-prices/:id/invalid': { body: { id } },
  // Removes one that has ended from the list.
  'DELETE /mall/site/api/site-goods-sku-bargain-prices/:id': { body: { id } },
  // Returns the length of a period in seconds.
  'POST /bff/gas-station-bff/api/site/count-down': { body: either({ days: digits }, { endTime: time }) },
};
