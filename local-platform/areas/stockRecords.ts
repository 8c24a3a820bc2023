import type { Platform } from '../createPlatform.ts';
import type { ShopGoods } from '../goods/newShopGoods.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import { timestamp } from '../timestamp.ts';
import { sites } from './sites.ts';

/** Why the stock has changed: goods were sold or returned, or the site has changed the number. */
type StockChange = 'SALE' | 'REFUND' | 'SITE';

/** The records of stock changes in the sites' shops. */
export function stockRecords({ mall, use }: Platform) {
  const { ownSite } = use(sites);
  /** The newest come first. */
  const all: ReturnType<typeof newRecord>[] = [];

  mall.post(
    '/site/api/page/condition/sites/:siteId/stock-detail/site-mall-goods-skus',
    ({ account, params, body }) => {
      const { id } = ownSite(account, params.siteId);
      const categoryIds = [body.categoryIdList ?? []].flat();
      const { startTime, endTime } = body;
      const found = all.filter(
        (record) =>
          record.siteId === id &&
          (!categoryIds.length || categoryIds.includes(record.categoryId)) &&
          (!startTime || record.createTime >= String(startTime)) &&
          (!endTime || record.createTime <= String(endTime)),
      );
      return page(found, body);
    },
  );

  return {
    /** Adds a record if the stock has changed. */
    record(goods: ShopGoods, businessType: StockChange, before: number, time = timestamp()): void {
      if (goods.stock !== before) all.unshift(newRecord(goods, businessType, before, time));
    },
  };
}

const newRecord = (
  goods: ShopGoods,
  businessType: StockChange,
  beginQuantity: number,
  createTime: string,
) => ({
  id: newId(),
  siteMallGoodsSkuId: goods.id,
  businessType,
  operateType: beginQuantity > goods.stock ? 'REDUCE' : 'ADD',
  beginQuantity,
  endQuantity: goods.stock,
  quantity: Math.abs(goods.stock - beginQuantity),
  createTime,
  // biome-ignore format: a list of keys, not one line each
  ...pick(
    goods, 'siteId', 'siteMallGoodsSkuName', 'skuData', 'unit', 'categoryId', 'firstCategoryId',
    'firstCategoryName', 'secondCategoryId', 'secondCategoryName',
  ),
});
