import { averageOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { neighbour, neighbours } from '../market/neighbours.ts';
import { soldToday } from '../orders/soldToday.ts';
import { pick } from '../pick.ts';
import { distanceBetween } from '../routes/ways.ts';
import type { Fields } from '../services.ts';
import { orders } from './orders.ts';
import { releases } from './releases.ts';
import { routes } from './routes.ts';
import { type SiteGoodsSku, siteGoods } from './siteGoods.ts';
import { type Site, sites } from './sites.ts';

/** Energy prices of a site and its surroundings. */
export function market({ bff, mall, use, user }: Platform) {
  const { all, ownSite } = use(sites);
  const { goodsOf } = use(siteGoods);
  const { ordersAt } = use(orders);
  const { cooperationOf, vicinityFigures } = use(routes);
  const { announcementOf } = use(releases);

  /** Returns a site of an app user as other sites see it. */
  const seen = ({ id, siteName, siteLon, siteLat }: Site) =>
    neighbour(
      id,
      siteName,
      [siteLon, siteLat],
      ({ skuId }) => goodsOf(id).find((sku) => sku.skuId === skuId)?.marketPrice,
    );

  /** The nearest come first. */
  const sitesAround = (own: Site, { lat, lon, radius }: Fields) =>
    [...all.filter((site) => site !== own).map(seen), ...neighbours]
      .map((site) => {
        const km = distanceBetween([Number(lon), Number(lat)], [site.lon, site.lat]);
        return { ...site, distance: Math.round(km * 10) / 10 };
      })
      .filter((site) => site.distance * 1000 <= Number(radius))
      .sort((one, other) => one.distance - other.distance);

  /** Returns the prices of nearby sites for the same goods. */
  function compared(sku: SiteGoodsSku, around: ReturnType<typeof sitesAround>) {
    const sellers = around.flatMap(({ priceOf, ...site }) => {
      const price = priceOf(sku);
      return price === undefined ? [] : [{ ...site, price }];
    });
    return {
      ...pick(sku, 'skuId', 'skuName', 'spuName'),
      averagePrice: averageOf(sellers, 'price'),
      sites: sellers,
    };
  }

  function described(sku: SiteGoodsSku, site: Site) {
    const { formerPrice, promotions, ...shown } = sku;
    return {
      ...shown,
      goodsSkuId: sku.skuId,
      siteName: site.siteName,
      address: site.address,
      distance: 0,
      rate: Math.round((sku.marketPrice / formerPrice - 1) * 10_000) / 100,
      salesVolume: soldToday(ordersAt(site.id), sku.skuId),
      bargainDescription: announcementOf(site.id) ?? '',
      siteBargainStartTime: null,
      siteBargainEndTime: null,
    };
  }

  /** Returns a site as the map shows it, with its price if it sells these goods. */
  const onMap = (site: (typeof neighbours)[number], sku?: SiteGoodsSku) => {
    const { priceOf, ...shown } = site;
    const price = sku && priceOf(sku);
    const bargainDescription = announcementOf(site.id) ?? site.bargainDescription;
    return {
      ...shown,
      bargainDescription,
      ...(sku && pick(sku, 'categoryCode', 'skuName', 'spuName', 'siteGoodsSkuName', 'unit')),
      price,
      marketPrice: price,
      finalPrice: price,
      hasPrice: price !== undefined,
      hasBargainDescription: bargainDescription !== '',
      cooperativeType: cooperationOf(site.id) ?? 'NORMAL',
    };
  };

  bff.post('/gas-station-bff/api/market/map/site-goods-info', ({ account, body }) => {
    const site = ownSite(account, body.siteId);
    const own = goodsOf(site.id);
    const around = sitesAround(site, body);
    const sku = own.find(({ skuId }) => skuId === body.goodsSkuId) ?? own[0];
    return {
      defaultSiteGoodsSkus: sku && { ...described(sku, site), siteSkuRspDTO: compared(sku, around) },
      peripheralSiteRspDTOList: [
        { ...onMap(seen(site), sku), distance: 0, finalPrice: sku?.siteFinalPrice },
        ...around.map((one) => onMap(one, sku)),
      ],
      siteGoodsSKusRspDTOList: own.map((one) => described(one, site)),
    };
  });

  mall.post('/site/api/business/condition/market/map/site-goods-info', ({ account, body }) => {
    const site = ownSite(account, body.siteId);
    const skuIds = [body.goodsSkuIds ?? []].flat();
    const own = goodsOf(site.id).filter(({ skuId }) => !skuIds.length || skuIds.includes(skuId));
    const around = sitesAround(site, body);
    return {
      ...vicinityFigures(body),
      siteAndSkuList: own.map((sku) => compared(sku, around)),
      siteGoodsSKusRspDTOList: own.map((sku) => described(sku, site)),
    };
  });

  user.get('/adapter/v1/orgs/org-configs/:bizAccountId', () => ({
    supplier_allow_view_goods_prices: '1',
    supplier_allow_self_set_discount: '1',
  }));

  return { sitesAround, compared, described };
}
