/*
 * Manages the goods in the sites' shops, from adding and editing to sale state and stock. All
 * goods live in `shelf`, which is also returned, so other areas see and change the same objects.
 * Requests go through `find` or `ownSite` to check the site, and through `read` to check the
 * entries. Each change of stock made here is passed to `record` together with the stock before it.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { newShopGoods, readEntries, type ShopGoods } from '../goods/newShopGoods.ts';
import { type ShopSeed, shopSeeds } from '../goods/shopSeeds.ts';
import type { Account } from '../newAccount.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import type { Fields } from '../services.ts';
import { daysAgo, timestamp } from '../timestamp.ts';
import { addresses } from './addresses.ts';
import { catalogue } from './catalogue.ts';
import { files } from './files.ts';
import { sites } from './sites.ts';
import { stockRecords } from './stockRecords.ts';

/** The goods of the sites' own shops. */
export function shopGoods({ mall, use }: Platform) {
  const { addressesOf, deletionErrors } = use(addresses);
  const { categories, describe, units } = use(catalogue);
  const { addPicture } = use(files);
  const { ownSite, station, fillingStation } = use(sites);
  const { record } = use(stockRecords);
  /** The oldest come first. */
  const shelf: ShopGoods[] = [];

  // Fetches the addresses at each call, so that one added or deleted since is taken into account.
  const read = (siteId: string, body: Fields) => readEntries(body, use(catalogue), addressesOf(siteId));

  function add(siteId: string, body: Fields, time = timestamp()) {
    // Invalid entries throw here, before the shelf or the stock records are touched.
    const goods = newShopGoods(siteId, body.state, read(siteId, body), time);
    shelf.push(goods);
    // New goods start from a stock of 0, so their first record shows the whole opening stock.
    record(goods, 'SITE', 0, time);
  }

  /** Adds goods that a site has been selling for some weeks. */
  function fillShelf(siteId: string, seeds: readonly ShopSeed[]) {
    // The destructured fields need conversion first; the rest of the seed goes into the body as it
    // is.
    for (const [index, { categoryCode, values, pictures, detailPictures, ...seed }] of seeds.entries()) {
      const body = {
        ...seed,
        ...describe(categoryCode, values),
        unitType: units.includes(seed.unit) ? 'SYSTEM' : 'CUSTOM',
        siteMallAddressId: addressesOf(siteId)[0]?.id,
        mainPictures: pictures.map(addPicture),
        detailPictures: detailPictures.map(addPicture),
      };
      // The first seed is 90 days old, the second 89 and so on, which keeps the shelf in order of
      // age.
      add(siteId, body, daysAgo(90 - index));
    }
  }
  fillShelf(station.id, shopSeeds);
  fillShelf(fillingStation.id, shopSeeds.slice(0, 8));

  // Lets the addresses area ask whether goods still use an address. The result is a message that
  // names the goods, or undefined if none do.
  deletionErrors.push((addressId) => {
    const goods = shelf.find(({ siteMallAddressId }) => siteMallAddressId === addressId);
    return goods && `商品“${goods.siteMallGoodsSkuName}”正在使用该地址，无法删除`;
  });

  function find(account: Account, id: unknown) {
    const found = shelf.find((one) => one.id === id);
    if (!found) throw new ApiError('该商品不存在或已被删除', '404');
    // The id alone doesn't prove ownership, so the site of the goods is checked as well.
    ownSite(account, found.siteId);
    return found;
  }

  /** Returns goods that aren't on sale. Others can't be changed. */
  function findInStore(account: Account, id: unknown) {
    const found = find(account, id);
    if (found.state === 'ONLINE') throw new ApiError('商品销售中，请先下架');
    return found;
  }

  mall.post(
    '/site/api/page/condition/sites/:siteId/site-mall-goods/site-mall-goods-skus',
    ({ account, params, body }) => {
      const { id } = ownSite(account, params.siteId);
      // Accepts a single id as well as a list. Without any, the filter below lets all categories
      // pass.
      const categoryIds = [body.categoryIdList ?? []].flat();
      const found = shelf.filter(
        (goods) =>
          goods.siteId === id &&
          goods.state === body.state &&
          goods.siteMallGoodsSkuName.includes(String(body.goodsName ?? '')) &&
          (!categoryIds.length || categoryIds.includes(goods.categoryId)),
      );
      // `toReversed` makes a copy, so the newest come first here while the shelf keeps its order.
      const listed = page(found.toReversed(), body);
      return {
        ...listed,
        list: listed.list.map(({ mainPictures, ...goods }) => ({ ...goods, mainPictures: mainPictures[0] })),
      };
    },
  );

  mall.get('/site/api/site-mall-goods-skus/:id', ({ account, params }) => find(account, params.id));

  mall.post('/site/api/site-mall-goods-skus', ({ account, body }) => {
    const { id } = ownSite(account, body.siteId);
    add(id, body);
  });

  mall.put('/site/api/site-mall-goods-skus/:id', ({ account, params, body }) => {
    const goods = findInStore(account, params.id);
    // The remaining entries may change, but goods of another kind must be added as new ones.
    if (body.goodsSkuId !== goods.goodsSkuId) throw new ApiError('商品品类和规格不可修改');
    // Must be read before the assignment below overwrites the stock, or the record would show no
    // change.
    const before = goods.stock;
    // Updates the object in place, because the shelf and its other users hold this same object.
    Object.assign(goods, read(goods.siteId, body));
    record(goods, 'SITE', before);
  });

  mall.delete('/site/api/site-mall-goods-skus/:id', ({ account, params }) => {
    // `findInStore` runs before `splice` and throws for goods on sale or of other sites, so
    // nothing is removed then.
    shelf.splice(shelf.indexOf(findInStore(account, params.id)), 1);
  });

  mall.put('/site/api/site-mall-goods-skus/:id/online', ({ account, params }) => {
    // Setting the state again has no further effect, so a repeated request does no harm.
    find(account, params.id).state = 'ONLINE';
  });

  mall.put('/site/api/site-mall-goods-skus/:id/offline', ({ account, params }) => {
    find(account, params.id).state = 'OFFLINE';
  });

  mall.put('/site/api/site-mall-goods-skus/:id/stock', ({ account, params, body }) => {
    const goods = find(account, params.id);
    // Allows whole numbers from 0 to 999999999 and refuses signs and decimals.
    if (!/^\d{1,9}$/.test(String(body.currentStock))) throw new ApiError('请输入正确的库存数量');
    // The app sends the stock it has shown. If an order has changed it since, saving would
    // silently undo that change, so the user must look again.
    if (body.stock !== String(goods.stock)) {
      throw new ApiError(`库存已变为${goods.stock}${goods.unit}，请核对后重新修改`);
    }
    goods.stock = Number(body.currentStock);
    // `body.stock` equals the stock before the change, as checked above; `goods.stock` is already
    // the new one.
    record(goods, 'SITE', Number(body.stock));
  });

  mall.get('/product/api/categories/nonEnergySecondCategory', ({ account, query }) => {
    const { id } = ownSite(account, query.siteId);
    // Goods that are off sale count too, so their categories can still be chosen.
    const own = new Set(shelf.filter(({ siteId }) => siteId === id).map(({ categoryId }) => categoryId));
    return categories
      .filter((one) => own.has(one.id))
      .map((one) => pick(one, 'id', 'categoryCode', 'categoryName', 'firstCategoryName'));
  });

  return { shelf };
}
