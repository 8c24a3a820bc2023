import {
  flag,
  type Infer,
  id,
  integer,
  listOf,
  model,
  nullable,
  number,
  text,
} from '#common/models/model.ts';
import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import { polyline } from './freightRoutes/polyline.ts';

/** Options for the radius around the site, in km. */
export const radiusOptions = [10, 20, 30, 40, 50] as const;
export type Radius = (typeof radiusOptions)[number];

/** The price of a nearby site for the compared goods. */
export const NearbySitePrice = model('NearbySitePrice', {
  siteId: id,
  siteName: text,
  lat: number,
  lon: number,
  price: number,
  /** In km. */
  distance: number,
});
export type NearbySitePrice = Infer<typeof NearbySitePrice>;

export const skuFields = {
  /** Code of the energy kind, such as "LNG" or "CY" (diesel). See `energyUnitLabel`. */
  categoryCode: text,
  goodsSkuId: id,
  siteGoodsId: id,
  siteGoodsSkuId: id,
  siteGoodsSkuName: text,
  skuName: text,
  spuName: text,
  unit: text,
  /** The listing price. */
  marketPrice: number,
  /** Change of the listing price in percent. */
  rate: number,
  /** Today's sales. */
  salesVolume: number,
};

/** Goods of the user's site that can be selected. */
export const MarketSiteGoodsSku = model('MarketSiteGoodsSku', skuFields);
export type MarketSiteGoodsSku = Infer<typeof MarketSiteGoodsSku>;

/** The goods whose price is compared. */
export const DefaultSiteGoodsSku = model('DefaultSiteGoodsSku', {
  ...skuFields,
  siteSkuRspDTO: nullable(
    model('SiteSkuPriceSummary', { averagePrice: number, sites: listOf(NearbySitePrice) }),
  ),
});
export type DefaultSiteGoodsSku = Infer<typeof DefaultSiteGoodsSku>;

/** A site on the map with its price for the compared goods. */
export const PeripheralSite = model('PeripheralSite', {
  id,
  name: text,
  lat: number,
  lon: number,
  categoryCode: text,
  /** "EXCLUSIVE", "RECOMMEND" or "ACTIVITY". Anything else means an ordinary site. */
  cooperativeType: text,
  siteGoodsSkuName: text,
  /** The listing price. */
  price: number,
  /** The price that drivers pay. */
  finalPrice: number,
  unit: text,
  hasPrice: flag,
  hasBargainDescription: flag,
  bargainDescription: text,
});
export type PeripheralSite = Infer<typeof PeripheralSite>;

export const MarketMapGoodsInfo = model('MarketMapGoodsInfo', {
  defaultSiteGoodsSkus: nullable(DefaultSiteGoodsSku),
  /** The first entry is the user's own site. */
  peripheralSiteRspDTOList: listOf(PeripheralSite),
  siteGoodsSKusRspDTOList: listOf(MarketSiteGoodsSku),
});
export type MarketMapGoodsInfo = Infer<typeof MarketMapGoodsInfo>;

/** A place where goods are loaded or unloaded. */
export const DeliveryPoint = model('DeliveryPoint', {
  /** 1 = loading, anything else = unloading. */
  kind: integer,
  lat: number,
  lon: number,
});
export type DeliveryPoint = Infer<typeof DeliveryPoint>;

export const RouteTrajectory = model('RouteTrajectory', {
  /** The `pid` of the related `NearbyRoute`. */
  pid: id,
  trajectory: polyline,
});
export type RouteTrajectory = Infer<typeof RouteTrajectory>;

/** Deliveries and routes around the site. */
export const VicinityResources = model('VicinityResources', {
  deliveries: listOf(DeliveryPoint),
  trajectories: listOf(RouteTrajectory),
});
export type VicinityResources = Infer<typeof VicinityResources>;

export const VicinityTruck = model('VicinityTruck', { truckNum: text, lat: number, lon: number });
export type VicinityTruck = Infer<typeof VicinityTruck>;

/** A site in the ranking of redeemed orders. */
export const RankingItem = model('RankingItem', {
  distributionName: text,
  goodsNumTotal: text,
  /** Number of ranks gained (positive) or lost since the last ranking. */
  rankFluctuation: number,
  /** A file id. */
  img: text,
});
export type RankingItem = Infer<typeof RankingItem>;

/** Returns the position of a service's record. A missing number counts as 0. */
export const pointOf = ({ lat, lon }: { lat: number | null; lon: number | null }): MapPoint => ({
  lat: lat || 0,
  lon: lon || 0,
});
