import truck from '#assets/images/home/v2/my_truck.webp';
import goodsIn from '#assets/images/home/v2/send_goods_in.webp';
import goodsOut from '#assets/images/home/v2/send_goods_out.webp';
import { allDecimals } from '#common/format/amounts.ts';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import type { MapMarker, MapPoint } from '#kv_component_library/map/MapOverlayController.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { PeripheralSiteMarkerLabel } from './markers/PeripheralSiteMarkerLabel.tsx';
import { SiteMarkerLabel } from './markers/SiteMarkerLabel.tsx';
import {
  type DeliveryPoint,
  type MarketMapGoodsInfo,
  type PeripheralSite,
  pointOf,
  type VicinityTruck,
} from './models.ts';

/** More markers would hide the roads. */
const maxDeliveries = 10;

/** For data that may not have loaded yet. */
type Maybe<T> = T | null | undefined;

/** Formats a price as "￥6.86/L". A site without goods has no price. */
const priceOnMap = (price: Maybe<number>, unit: Maybe<string>): string =>
  price == null ? '--¥--' : `￥${allDecimals(price)}/${unit ?? ''}`;

/** Returns the marker of the user's own site. Its position and name are known without the services. */
export function ownSiteMarker(
  goods: Maybe<MarketMapGoodsInfo>,
  { centre, siteName, route }: { centre: MapPoint; siteName: Maybe<string>; route: NearbyRoute | null },
): MapMarker {
  const site = goods?.peripheralSiteRspDTOList[0];
  const price = (value: Maybe<number>) =>
    priceOnMap(goods?.siteGoodsSKusRspDTOList.length ? value : null, site?.unit);
  return {
    id: 'own',
    at: centre,
    title: siteName ?? '',
    view: (
      <SiteMarkerLabel
        cooperativeType={route ? route.cooperativeType : site?.cooperativeType}
        categoryCode={site?.categoryCode}
        skuName={site?.siteGoodsSkuName}
        listingPrice={price(site?.price)}
        offerPrice={price(site?.finalPrice)}
        name={siteName}
        bargain={bargainOf(site)}
      />
    ),
  };
}

/** Returns markers for the nearby sites that have a price or an offer. */
export const neighbourMarkers = (goods: Maybe<MarketMapGoodsInfo>): MapMarker[] =>
  (goods?.peripheralSiteRspDTOList ?? [])
    .slice(1)
    .filter(({ hasPrice, hasBargainDescription }) => hasPrice || hasBargainDescription)
    .map((site, index) => ({
      id: site.id ?? String(index),
      at: pointOf(site),
      title: site.name ?? '',
      dot: 'var(--primary)',
      view: (
        <PeripheralSiteMarkerLabel
          skuName={site.siteGoodsSkuName}
          price={priceOnMap(site.price, site.unit)}
          name={site.name}
          bargain={bargainOf(site)}
        />
      ),
    }));

const bargainOf = (site: Maybe<PeripheralSite>) =>
  site?.hasBargainDescription ? site.bargainDescription : null;

export const deliveryMarkers = (deliveries: Maybe<DeliveryPoint[]>): MapMarker[] =>
  (deliveries ?? []).slice(0, maxDeliveries).map((delivery, index) => ({
    id: String(index),
    at: pointOf(delivery),
    view: <LocalImage src={delivery.kind === 1 ? goodsOut : goodsIn} width={56} height={98} />,
  }));

export const truckMarkers = (trucks: Maybe<VicinityTruck[]>): MapMarker[] =>
  (trucks ?? []).map((one, index) => ({
    id: one.truckNum ?? String(index),
    at: pointOf(one),
    // Moves the truck down, so that its wheels are on the road.
    view: (
      <div style={{ marginBottom: 'calc(-8 * var(--h))' }}>
        <LocalImage src={truck} width={52} height={24} />
      </div>
    ),
  }));
