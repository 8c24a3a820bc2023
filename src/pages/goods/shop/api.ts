import { DomainName } from '#common/environment.ts';
import { listOf, nullable } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { deleteRequest, getRequest, postChange, postRequest, putRequest } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { GoodsCategory } from '../models.ts';
import { MallGoodsSku, type SaleState, SiteMallGoodsSku } from './models.ts';

const service = DomainName.mallCenter;

export interface ShopGoodsFilter {
  /** A part of the name. */
  goodsName: string;
  state: string | null;
  /** "" for all categories. Undefined until the user has selected an option. */
  categoryId?: string;
}

export const queryShopGoods = (
  { categoryId, ...filter }: ShopGoodsFilter,
  { pageNum, pageSize }: PageParams,
) =>
  postRequest(
    path`/site/api/page/condition/sites/${ownSiteId()}/site-mall-goods/site-mall-goods-skus`,
    { siteId: ownSiteId(), ...filter, pageNum, pageSize, categoryIdList: categoryId ? [categoryId] : [] },
    { service, data: pageOf(SiteMallGoodsSku) },
  );

/** Fetches the categories for which the shop has goods. */
export const fetchShopGoodsCategories = () =>
  getRequest('/product/api/categories/nonEnergySecondCategory', {
    service,
    query: { siteId: ownSiteId() },
    data: listOf(GoodsCategory),
  });

/** Code of a response about deleted goods. */
export const goodsDeletedCode = '404';

const readGoods = (id: string, from: { service: DomainName; query?: { id: string } }) =>
  getRequest(path`/site/api/site-mall-goods-skus/${id}`, { ...from, data: nullable(MallGoodsSku) });

export const fetchMallGoodsSku = (id: string) => readGoods(id, { service, query: { id } });

/** The same, but returns null for deleted goods, to distinguish them from errors. */
export const findMallGoodsSku = (id: string) => nullIfDeleted(fetchMallGoodsSku(id));

/** Fetches the goods as drivers see them, from the service that drivers use. */
export const findShownGoods = (id: string) =>
  nullIfDeleted(readGoods(id, { service: DomainName.marketCenter }));

async function nullIfDeleted(request: ReturnType<typeof readGoods>) {
  const response = await request;
  return response?.code === goodsDeletedCode ? { ...response, ok: true as const, data: null } : response;
}

/** Checks with the current goods whether a change was applied. Deleted goods are null. */
const checkGoods = (id: string, isApplied: (goods: MallGoodsSku | null) => boolean) =>
  fetchAndCheck(() => findMallGoodsSku(id), isApplied);

export const putOnSale = (id: string) => changeState(id, 'online', 'ONLINE');

export const takeOffSale = (id: string) => changeState(id, 'offline', 'OFFLINE');

const changeState = (id: string, action: 'online' | 'offline', state: SaleState) =>
  putRequest(
    path`/site/api/site-mall-goods-skus/${id}/${action}`,
    { id },
    { service, invalidates: 'goods', checkApplied: checkGoods(id, (goods) => goods?.state === state) },
  );

/**
 * Changes the stock. The service rejects this if the stock is no longer `from`, because drivers have bought
 * some meanwhile.
 */
export const changeStock = (id: string, from: number, to: number) =>
  putRequest(
    path`/site/api/site-mall-goods-skus/${id}/stock`,
    { stock: String(from), currentStock: String(to), businessType: 'SITE', id },
    { service, invalidates: 'goods', checkApplied: checkGoods(id, (goods) => goods?.stock === to) },
  );

export const deleteShopGoods = (id: string) =>
  deleteRequest(
    path`/site/api/site-mall-goods-skus/${id}`,
    { id },
    {
      service,
      content: HttpContent.xWwwFormUrlEncoded,
      invalidates: 'goods',
      checkApplied: checkGoods(id, (goods) => !goods),
    },
  );

/**
 * Checks whether new goods were already added. They are recognised by their first picture, which was uploaded
 * only for them, because name and price may have changed since.
 */
export async function findAddedGoods({ categoryId, mainPictures }: MallGoodsSku) {
  const fetchState = (state: SaleState) =>
    queryShopGoods({ goodsName: '', state, categoryId: categoryId ?? '' }, { pageNum: 1, pageSize: 100 });
  const [onSale, inStore] = await Promise.all([fetchState('ONLINE'), fetchState('OFFLINE')]);
  if (!onSale?.ok) return onSale;
  if (!inStore?.ok) return inStore;
  const all = [...onSale.data.list, ...inStore.data.list];
  return { ...inStore, data: all.some((goods) => goods.mainPictures === mainPictures[0]) };
}

export const createMallGoodsSku = (goods: MallGoodsSku) =>
  postChange('/site/api/site-mall-goods-skus', MallGoodsSku.write(goods), {
    service,
    invalidates: 'goods',
    entityKey: goods.mainPictures[0],
    checkApplied: fetchAndCheck(() => findAddedGoods(goods), Boolean),
  });

export const updateMallGoodsSku = (goods: MallGoodsSku) => {
  const id = goods.id ?? '';
  return putRequest(path`/site/api/site-mall-goods-skus/${id}`, MallGoodsSku.write(goods), {
    service,
    invalidates: 'goods',
    checkApplied: checkGoods(id, (stored) => !!stored && contentOf(stored) === contentOf(goods)),
  });
};

/** Returns all values that can be changed in existing goods, to compare them. */
const contentOf = (goods: MallGoodsSku): string =>
  JSON.stringify([
    goods.siteMallGoodsSkuName,
    goods.unitPrice,
    goods.startQuantity,
    goods.stock,
    goods.unit,
    goods.siteMallAddressId,
    goods.description ?? '',
    goods.mainPictures,
    goods.detailPictures,
  ]);
