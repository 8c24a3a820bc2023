import { DomainName } from '#common/environment.ts';
import { orEmpty } from '#common/models/model.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest, putRequest } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';
import { type Vicinity, vicinityBody } from '#pages/home/api.ts';
import { ownSiteId } from '#pages/site/api.ts';
import type { PricedGoods } from '../pricedGoods.ts';
import { ListingMarketingSiteInfo, PriceSettings } from './models.ts';

export const fetchPriceSettings = ({ id }: PricedGoods) =>
  getRequest(path`/site/api/sites/${ownSiteId()}/site-goods/site-goods-spu/site-goods-skus/${id}`, {
    service: DomainName.marketCenter,
    data: orEmpty(PriceSettings),
  });

/** Fetches the prices of nearby sites for the same goods. */
export const fetchNearbyPrices = ({ centre, radius }: Vicinity, { id }: PricedGoods) =>
  postRequest(
    '/site/api/business/condition/market/map/marketing-site-info',
    {
      // Test environments have few sites, so search a larger area.
      ...vicinityBody({ centre, radius: settings.environment === 1 ? radius : radius * 10 }),
      siteId: ownSiteId(),
      goodsSkuId: id,
    },
    { service: DomainName.marketCenter, data: orEmpty(ListingMarketingSiteInfo) },
  );

export function changeListingPrice(goods: PricedGoods, marketPrice: string) {
  const siteId = ownSiteId();
  const { id, siteGoodsId } = goods;
  return putRequest(
    path`/gas-station-bff/api/sites/${siteId}/site-goods/${siteGoodsId}/site-goods-skus/${id}/edit-market-price`,
    { marketPrice, siteId, siteGoodsId, id },
    {
      service: DomainName.bffCenter,
      invalidates: 'offer',
      checkApplied: fetchAndCheck(
        () => fetchPriceSettings(goods),
        (stored) => stored.marketPrice === Number(marketPrice),
      ),
    },
  );
}
