import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import type { Goods, Order } from '../orders/newOrder.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import { Refusal } from '../Refusal.ts';
import type { Fields } from '../services.ts';
import { type ShopSeed, shopSeeds } from '../shop/shopSeeds.ts';
import { timestamp } from '../timestamp.ts';
import { accounts } from './accounts.ts';
import { addresses } from './addresses.ts';
import { catalogue, type SkuArgument } from './catalogue.ts';
import { files } from './files.ts';
import { sites } from './sites.ts';

/** Why the stock has changed. */
type StockChange = 'SALE' | 'REFUND' | 'SITE';

/** The goods of the sites' own shops, which drivers order and collect. */
export function shopGoods({ mall, use }: Platform) {
  const { person } = use(accounts);
  const { addressesOf, reasonsToKeep } = use(addresses);
  const { categories, category, describe, findSku, units } = use(catalogue);
  const { addFile } = use(files);
  const { ownSite, siteOf } = use(sites);

  type ShopGoods = ReturnType<typeof newGoods>;
  /** The oldest first. */
  const all: ShopGoods[] = [];
  /** The newest first. */
  const records: ReturnType<typeof newStockRecord>[] = [];

  /** What a site decides about its goods. */
  function readEntries(body: Fields, siteId: string) {
    const text = (key: string, missing: string) => {
      const value = String(body[key] ?? '');
      if (!value.trim()) throw new Refusal(missing);
      return value;
    };
    const number = (key: string, what: string, least: number, places: number) => {
      const value = Number(body[key] ?? Number.NaN);
      const isFine = value >= least && value === Number(value.toFixed(places));
      if (!isFine) throw new Refusal(`请输入正确的${what}`);
      return value;
    };
    const pictures = (key: string, most: number) => {
      const ids = [body[key] ?? []].flat().map(String).filter(Boolean);
      if (ids.length > most) throw new Refusal(`图片最多${most}张`);
      return ids;
    };

    const kind = category(body.categoryId);
    const sku = findSku(kind.id, body.skuData, (entry, value) => {
      const isTyped = value.otherFlag && !!entry.skuArgsValue;
      return (
        entry.specificationId === value.specificationId && (isTyped || entry.skuArgsValue === value.arguments)
      );
    });
    if (sku.goodsSkuId !== body.goodsSkuId || sku.goodsSpuId !== body.goodsSpuId) {
      throw new Refusal('商品与平台商品库不一致，请重新选择品类和规格');
    }
    const unitType = body.unitType === 'CUSTOM' ? 'CUSTOM' : 'SYSTEM';
    const unit = text('unit', '请输入计量单位');
    if (unitType === 'SYSTEM' && !units.includes(unit)) throw new Refusal('计量单位不存在，请重新选择');
    const address = addressesOf(siteId).find(({ id }) => id === body.siteMallAddressId);
    if (!address) throw new Refusal('提货地址不存在，请重新选择');
    const mainPictures = pictures('mainPictures', 5);
    if (!mainPictures.length) throw new Refusal('请上传商品主图');
    const detailPictures = pictures('detailPictures', 10);
    return {
      ...sku,
      categoryId: kind.id,
      categoryName: `${kind.firstCategoryName}/${kind.categoryName}`,
      firstCategoryId: kind.firstCategoryId,
      firstCategoryName: kind.firstCategoryName,
      secondCategoryId: kind.id,
      secondCategoryName: kind.categoryName,
      skuData: [body.skuData].flat() as SkuArgument[],
      siteMallGoodsSkuName: text('siteMallGoodsSkuName', '请输入商品名称'),
      unitPrice: number('unitPrice', '商品价格', 0.01, 2),
      startQuantity: number('startQuantity', '起购数量', 1, 0),
      stock: number('stock', '库存', 0, 0),
      unit,
      unitType,
      siteMallAddressId: address.id,
      sitMallAddressStr: `${address.region}/${address.address}`,
      mainPictures,
      detailPictures,
      description: detailPictures.length ? null : text('description', '请填写商品详情'),
    };
  }

  const newGoods = (siteId: string, body: Fields, createTime: string) => ({
    id: newId(),
    siteId,
    siteMallGoodsId: newId(),
    siteMallGoodsType: 'SINGLE',
    source: 'SITE',
    state: body.state === 'ONLINE' ? 'ONLINE' : 'OFFLINE',
    createTime,
    ...readEntries(body, siteId),
  });

  const newStockRecord = (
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

  /** Enters into the books that the stock isn't what it was. */
  function record(goods: ShopGoods, businessType: StockChange, before: number, time = timestamp()) {
    if (goods.stock !== before) records.unshift(newStockRecord(goods, businessType, before, time));
  }

  function add(siteId: string, body: Fields, time = timestamp()) {
    const goods = newGoods(siteId, body, time);
    all.push(goods);
    record(goods, 'SITE', 0, time);
  }

  const pictureIds = new Map<string, string>();
  function addPicture(svg: string) {
    const id = pictureIds.get(svg) ?? addFile(new Blob([svg], { type: 'image/svg+xml' }));
    pictureIds.set(svg, id);
    return id;
  }

  /** Goods that a site has offered for some weeks. */
  function fillShelf(phone: string, seeds: readonly ShopSeed[]) {
    const siteId = siteOf(person(phone).bizAccountId)?.id ?? '';
    for (const [index, { categoryCode, values, pictures, detailPictures, ...seed }] of seeds.entries()) {
      const body = {
        ...seed,
        ...describe(categoryCode, values),
        unitType: units.includes(seed.unit) ? 'SYSTEM' : 'CUSTOM',
        siteMallAddressId: addressesOf(siteId)[0]?.id,
        mainPictures: pictures.map(addPicture),
        detailPictures: detailPictures.map(addPicture),
      };
      add(siteId, body, timestamp(new Date(Date.now() - (90 - index) * 86_400_000)));
    }
  }
  fillShelf('13800000001', shopSeeds);
  fillShelf('13800000006', shopSeeds.slice(0, 8));

  reasonsToKeep.push((addressId) => {
    const goods = all.find(({ siteMallAddressId }) => siteMallAddressId === addressId);
    return goods && `商品“${goods.siteMallGoodsSkuName}”正在使用该地址，无法删除`;
  });

  function find(account: Account, id: unknown) {
    const found = all.find((one) => one.id === id);
    if (!found) throw new Refusal('该商品不存在或已被删除', '404');
    ownSite(account, found.siteId);
    return found;
  }

  /** While drivers can order goods, nobody changes what they order. */
  function findInStore(account: Account, id: unknown) {
    const found = find(account, id);
    if (found.state === 'ONLINE') throw new Refusal('商品销售中，请先下架');
    return found;
  }

  mall.post(
    '/site/api/page/condition/sites/:siteId/site-mall-goods/site-mall-goods-skus',
    '0',
    ({ account, params, body }) => {
      const { id } = ownSite(account, params.siteId);
      const wanted = [body.categoryIdList ?? []].flat();
      const found = all.filter(
        (goods) =>
          goods.siteId === id &&
          goods.state === body.state &&
          goods.siteMallGoodsSkuName.includes(String(body.goodsName ?? '')) &&
          (!wanted.length || wanted.includes(goods.categoryId)),
      );
      const listed = page(found.toReversed(), body);
      return {
        ...listed,
        list: listed.list.map(({ mainPictures, ...goods }) => ({ ...goods, mainPictures: mainPictures[0] })),
      };
    },
  );

  mall.get('/site/api/site-mall-goods-skus/:id', '0', ({ account, params }) => find(account, params.id));

  mall.post('/site/api/site-mall-goods-skus', '0', ({ account, body }) => {
    const { id } = ownSite(account, body.siteId);
    add(id, body);
  });

  mall.put('/site/api/site-mall-goods-skus/:id', '0', ({ account, params, body }) => {
    const goods = findInStore(account, params.id);
    if (body.goodsSkuId !== goods.goodsSkuId) throw new Refusal('商品品类和规格不可修改');
    const before = goods.stock;
    Object.assign(goods, readEntries(body, goods.siteId));
    record(goods, 'SITE', before);
  });

  mall.delete('/site/api/site-mall-goods-skus/:id', '0', ({ account, params }) => {
    all.splice(all.indexOf(findInStore(account, params.id)), 1);
  });

  mall.put('/site/api/site-mall-goods-skus/:id/online', '0', ({ account, params }) => {
    find(account, params.id).state = 'ONLINE';
  });

  mall.put('/site/api/site-mall-goods-skus/:id/offline', '0', ({ account, params }) => {
    find(account, params.id).state = 'OFFLINE';
  });

  mall.put('/site/api/site-mall-goods-skus/:id/stock', '0', ({ account, params, body }) => {
    const goods = find(account, params.id);
    if (!/^\d{1,9}$/.test(String(body.currentStock))) throw new Refusal('请输入正确的库存数量');
    if (body.stock !== String(goods.stock)) {
      throw new Refusal(`库存已变为${goods.stock}${goods.unit}，请核对后重新修改`);
    }
    goods.stock = Number(body.currentStock);
    record(goods, 'SITE', Number(body.stock));
  });

  mall.get('/product/api/categories/nonEnergySecondCategory', '0', ({ account, query }) => {
    const { id } = ownSite(account, query.siteId);
    const own = new Set(all.filter(({ siteId }) => siteId === id).map(({ categoryId }) => categoryId));
    return categories
      .filter((one) => own.has(one.id))
      .map((one) => pick(one, 'id', 'categoryCode', 'categoryName', 'firstCategoryName'));
  });

  mall.post(
    '/site/api/page/condition/sites/:siteId/stock-detail/site-mall-goods-skus',
    '0',
    ({ account, params, body }) => {
      const { id } = ownSite(account, params.siteId);
      const wanted = [body.categoryIdList ?? []].flat();
      const { startTime, endTime } = body;
      const found = records.filter(
        (record) =>
          record.siteId === id &&
          (!wanted.length || wanted.includes(record.categoryId)) &&
          (!startTime || record.createTime >= String(startTime)) &&
          (!endTime || record.createTime <= String(endTime)),
      );
      return page(found, body);
    },
  );

  /** What drivers can order at a site now, at the price of the moment. */
  const onSale = (siteId: string) =>
    all
      .filter((goods) => goods.siteId === siteId && goods.state === 'ONLINE')
      .filter(({ stock, startQuantity }) => stock >= startQuantity)
      .map(ordered);

  const ordered = (goods: ShopGoods): Goods => ({
    siteGoodsType: 'single',
    categoryId: goods.categoryId,
    categoryCode: category(goods.categoryId).categoryCode,
    categoryName: goods.secondCategoryName,
    firstCategoryName: goods.firstCategoryName,
    goodsSkuId: goods.goodsSkuId,
    siteMallGoodsSkuId: goods.id,
    siteGoodsSkuName: goods.siteMallGoodsSkuName,
    goodsSpuName: goods.secondCategoryName,
    specifications: Object.fromEntries(
      goods.skuData.map(({ skuArgsName, skuArgsValue }) => [skuArgsName, skuArgsValue]),
    ),
    goodsUnit: goods.unit,
    unitPrice: goods.unitPrice,
    startQuantity: goods.startQuantity,
    siteGoodsSkuMainPicture: goods.mainPictures[0] ?? '',
  });

  /** A driver has collected what they ordered, or brought it back. */
  function handOver(order: Order, businessType: 'SALE' | 'REFUND', time?: string) {
    const goods = all.find(({ id }) => id === order.siteMallGoodsSkuId);
    if (!goods) return;
    const before = goods.stock;
    goods.stock = Math.max(before + (businessType === 'SALE' ? -order.goodsNum : order.goodsNum), 0);
    record(goods, businessType, before, time);
  }

  /** What drivers have collected and brought back in the last weeks. */
  function enterSales(orders: readonly Order[]) {
    const moves = orders.flatMap((order) => [
      { order, type: 'SALE' as const, time: order.payTime ?? '' },
      { order, type: 'REFUND' as const, time: (order.state === 'refund' && order.refundTime) || '' },
    ]);
    const inTime = moves.filter(({ time }) => time).sort((a, b) => a.time.localeCompare(b.time));
    for (const { order, type, time } of inTime) handOver(order, type, time);
  }

  return { onSale, handOver, enterSales };
}
