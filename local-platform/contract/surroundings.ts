import { array, literal, string, union } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import { digits, either, id, noValue, page, position, radius, text } from './shapes.ts';

const degrees = string().regex(/^-?\d+\.\d+$/, 'must have a decimal point');
/** The data service reads them from the URL. */
const point = { lat: degrees, lon: degrees };
const area = { ...point, radius: string().regex(/^\d{4,6}(\.0)?$/, 'must be metres') };

/** The surroundings of a site: prices of other sites, freight routes, trucks, places. */
export const surroundings: Endpoints = {
  // Returns prices near the site for the home page.
  'POST /bff/gas-station-bff/api/market/map/site-goods-info': {
    body: { ...position, radius, siteId: id, userId: id, goodsSkuId: id.optional() },
  },
  // The same for the big map.
  'POST /mall/site/api/business/condition/market/map/site-goods-info': {
    body: {
      ...position,
      radius,
      siteId: id,
      flag: literal(false).optional(),
      categoryId: id.optional(),
      goodsSkuIds: array(id).length(1).optional(),
    },
  },

  // Freight that is sent from or to the area, and its routes.
  'GET /data/mall-site/site/vicinity-resource': { type: 'form', query: { ...area, siteId: id } },
  // The trucks on the route `pid`.
  'GET /data/mall-site/site/vicinity-route/vicinity-truck': {
    type: 'form',
    query: { ...area, pid: id, siteId: id },
  },
  // The course of one or more routes, with their ids separated by commas.
  'GET /data/route/plan-trajectory/pid': { type: 'form', query: { pids: text } },
  // Lists the routes near the site for the home page.
  'POST /bff/gas-station-bff/api/market/top/site-roote-page': {
    body: {
      ...position,
      radius,
      deliveryType: literal(['afoot', 'soon', 'history']),
      ...page,
      siteId: id,
      userId: id,
      excludeRouteId: union([id, literal(0)]).optional(),
    },
  },
  // Lists them for a selection, or returns only one.
  'GET /data/api/mall-site/site/route-sift': {
    query: either(
      {
        ...area,
        deliveryType: literal(['正在发货', '即将发货', '历史发货']),
        pageNum: digits,
        pageSize: digits,
        /** "0" excludes none. */
        excludeRouteId: digits,
      },
      { ...point, routeId: id },
    ),
    success: '200',
  },

  // Returns the routes on which the site cooperates with the shipper: all of them, or only the given one.
  'POST /bff/gas-station-bff/api/sites/:siteId/site-cooperatives': {
    body: { siteId: id, routeId: id.or(noValue) },
  },
  // Asks for such a cooperation. A notice brings the result.
  'POST /bff/gas-station-bff/api/sites/:siteId/site-cooperative-applys': {
    body: {
      applyReason: text,
      cooperativeType: literal(['RECOMMEND', 'ACTIVITY']),
      routeId: id,
      routeName: text,
      fromAddress: text,
      receiverAddress: text,
      siteId: id,
      siteName: text,
      cooperativeUserType: literal('SUPPLY'),
    },
  },

  'GET /map/places': { query: { keyword: string(), city: string(), pageNum: digits } },
  'GET /map/places/around': { query: { ...point, radius: digits } },
  // Returns the province, the city and the district.
  'GET /map/address': { query: point },
};
