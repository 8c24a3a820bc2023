import { DomainName } from '#common/environment.ts';
import { listOf } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest } from '#common/request/request.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { CategoryStockSummary, GoodsCategory, SiteGoodsSku } from './models.ts';

export const fetchGoodsCategories = () =>
  postRequest(
    '/product/api/page/condition/categories',
    { pageNum: 1, pageSize: 100 },
    { service: DomainName.marketCenter, data: pageOf(GoodsCategory) },
  );

export const fetchStockSummary = () =>
  getRequest(path`/gas-station-bff/api/count/sites/${ownSiteId()}/stock`, {
    service: DomainName.bffCenter,
    data: listOf(CategoryStockSummary),
    showError: false,
  });

/** Fetches the number of litres that pending orders will need. */
export const fetchEstimatedWriteOff = () =>
  getRequest('/mall-site/site/estimate-write-off', {
    service: DomainName.dataCenter,
    query: { siteId: ownSiteId() },
    success: 200,
    data: { read: (value) => Number(value) || 0 },
  });

/** Fetches everything that the site sells. */
export const fetchSiteGoodsSkus = () =>
  postRequest(
    '/site/api/condition/sites/site-goods/site-goods-skus',
    { pageNum: 1, pageSize: 500, siteId: ownSiteId() },
    { service: DomainName.marketCenter, data: listOf(SiteGoodsSku) },
  );
