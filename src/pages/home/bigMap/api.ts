import { DomainName } from '#common/environment.ts';
import { orEmpty } from '#common/models/model.ts';
import { postRequest } from '#common/request/request.ts';
import type { SiteGoodsSku } from '#pages/goods/models.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { type Vicinity, vicinityBody } from '../api.ts';
import { MarketMapSiteGoodsInfo } from './models.ts';

/** Fetches the prices around the site. If no goods are given, the service selects them. */
export const fetchMarketMap = (vicinity: Vicinity, goods?: SiteGoodsSku | null) =>
  postRequest(
    '/site/api/business/condition/market/map/site-goods-info',
    {
      flag: false,
      ...vicinityBody(vicinity),
      siteId: ownSiteId(),
      ...(goods && { categoryId: goods.categoryId, goodsSkuIds: [goods.skuId] }),
    },
    { service: DomainName.marketCenter, data: orEmpty(MarketMapSiteGoodsInfo) },
  );
