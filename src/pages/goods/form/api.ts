/*
 * Requests the platform's data for the specifications of goods: first the tree of categories, then
 * the specifications of one category, and finally the catalogue entry for the chosen values. Each
 * request names the model that describes its response.
 */
import { DomainName } from '#common/environment.ts';
import { listOf } from '#common/models/model.ts';
import { path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest } from '#common/request/request.ts';
import { CatalogueEntry, GoodsSpecification, MallGoodsCategory } from './models.ts';
import type { CatalogueRequest } from './specifications.ts';

/**
 * Shared by the two product requests below. The category tree comes from bffCenter instead.
 */
const service = DomainName.mallCenter;

/** Fetches all categories in which sites may sell their own goods. */
export const fetchMallGoodsCategoryTree = () =>
  postRequest('/gas-station-bff/api/site-mall-goods/goods-specifications-args/mall-goods-category', '', {
    service: DomainName.bffCenter,
    data: listOf(MallGoodsCategory),
  });

/**
 * The category id is sent twice, in the path and as a query parameter.
 */
export const fetchGoodsSpecifications = (categoryId: string) =>
  getRequest(path`/product/api/categories/${categoryId}/specifications`, {
    service,
    query: { categoryId },
    data: listOf(GoodsSpecification),
  });

/** Finds goods in the platform's catalogue. */
export const findCatalogueEntry = (categoryId: string, skuData: CatalogueRequest) =>
  postRequest(
    '/product/api/goods-spus/check-info/goods-skus',
    { categoryId, skuData },
    { service, data: CatalogueEntry },
  );
