import { twoDecimals } from '#common/format/amounts.ts';
import type { MapMarker, MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import { NearbySiteMarkerCard } from '../markers/NearbySiteMarkerCard.tsx';
import { OwnSiteMarkerCard } from '../markers/OwnSiteMarkerCard.tsx';
import { pointOf } from '../models.ts';
import type { MarketMapSiteGoodsSku } from './models.ts';

/** Returns markers for the nearby sites that sell these goods, with their prices. */
export const nearbyMarkers = (goods: MarketMapSiteGoodsSku | undefined): MapMarker[] =>
  (goods?.siteList ?? []).map((site, index) => ({
    id: site.siteId ?? String(index),
    at: pointOf(site),
    title: site.siteName ?? '',
    dot: 'var(--marigold)',
    view: <NearbySiteMarkerCard price={priceText(site.price, goods)} name={site.siteName} />,
  }));

export const ownMarker = (
  goods: MarketMapSiteGoodsSku | undefined,
  at: MapPoint,
  name: string,
): MapMarker => ({
  id: 'own',
  at,
  title: name,
  view: (
    <OwnSiteMarkerCard
      skuName={goods?.skuName}
      price={goods ? priceText(goods.marketPrice, goods) : '--¥--'}
      name={name}
      bargain={goods?.bargainDescription}
    />
  ),
});

const priceText = (price: number | null, goods: MarketMapSiteGoodsSku | undefined) =>
  `￥${twoDecimals(price)}/${goods?.unit ?? ''}`;
