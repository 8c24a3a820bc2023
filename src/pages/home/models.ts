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

/** How far around the site to look, in km. */
export const radiusOptions = [10, 20, 30, 40, 50] as const;
export type Radius = (typeof radiusOptions)[number];

/** The price of a site in the neighbourhood for the goods that are compared. */
export const NearbySitePrice = model('NearbySitePrice', {
  siteId: id,
  siteName: text,
  lat: number,
  lon: number,
  price: number,
  /** km */
  distance: number,
});
export type NearbySitePrice = Infer<typeof NearbySitePrice>;

export const skuFields = {
  /** An energy code such as "LNG" or "CY" (diesel), see `energyUnitLabel`. */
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
  /** How the listing price has changed, in percent. */
  rate: number,
  /** Today's. */
  salesVolume: number,
};

/** Goods of the own site, to choose from. */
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
  /** "EXCLUSIVE", "RECOMMEND" or "ACTIVITY"; anything else means an ordinary site. */
  cooperativeType: text,
  siteGoodsSkuName: text,
  /** The listing price. */
  price: number,
  /** What drivers pay. */
  finalPrice: number,
  unit: text,
  hasPrice: flag,
  hasBargainDescription: flag,
  bargainDescription: text,
});
export type PeripheralSite = Infer<typeof PeripheralSite>;

export const MarketMapGoodsInfo = model('MarketMapGoodsInfo', {
  defaultSiteGoodsSkus: nullable(DefaultSiteGoodsSku),
  /** The first one is the own site. */
  peripheralSiteRspDTOList: listOf(PeripheralSite),
  siteGoodsSKusRspDTOList: listOf(MarketSiteGoodsSku),
});
export type MarketMapGoodsInfo = Infer<typeof MarketMapGoodsInfo>;

/** Where goods are loaded or unloaded. */
export const DeliveryPoint = model('DeliveryPoint', {
  /** 1 = goods leave from here; anything else: they arrive. */
  kind: integer,
  lat: number,
  lon: number,
});
export type DeliveryPoint = Infer<typeof DeliveryPoint>;

export const RouteTrajectory = model('RouteTrajectory', {
  /** That of its `NearbyRoute`. */
  pid: id,
  trajectory: polyline,
});
export type RouteTrajectory = Infer<typeof RouteTrajectory>;

/** What goes on around the site. */
export const VicinityResources = model('VicinityResources', {
  deliveries: listOf(DeliveryPoint),
  trajectories: listOf(RouteTrajectory),
});
export type VicinityResources = Infer<typeof VicinityResources>;

export const VicinityTruck = model('VicinityTruck', { truckNum: text, lat: number, lon: number });
export type VicinityTruck = Infer<typeof VicinityTruck>;

/** A site among those that have written off the most. */
export const RankingItem = model('RankingItem', {
  distributionName: text,
  goodsNumTotal: text,
  /** Places gained since the last time, or lost. */
  rankFluctuation: number,
  /** A file id. */
  img: text,
});
export type RankingItem = Infer<typeof RankingItem>;

/** Where a record of the services lies; a missing number counts as 0. */
export const pointOf = ({ lat, lon }: { lat: number | null; lon: number | null }): MapPoint => ({
  lat: lat || 0,
  lon: lon || 0,
});
