/*
 * Turns a fixed list of seeds into the goods that the supply area works with. `supplySeeds` finds
 * the category of each seed and adds the shared store picture; `supplyGoods` then adds the other
 * pictures, makes the ids and builds `ordered`, the form in which an order takes the goods. Ids
 * and the end of an offer are made anew on each run, so they fit only the list from that run.
 */
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import type { Goods } from '../orders/newOrder.ts';
import { pick } from '../pick.ts';
import axles from '../pictures/axles.svg?raw';
import battery from '../pictures/battery.svg?raw';
import bottle from '../pictures/bottle.svg?raw';
import canister from '../pictures/canister.svg?raw';
import carton from '../pictures/carton.svg?raw';
import drum from '../pictures/drum.svg?raw';
import filter from '../pictures/filter.svg?raw';
import storeFront from '../pictures/store.svg?raw';
import tread from '../pictures/tread.svg?raw';
import tyre from '../pictures/tyre.svg?raw';
import { type Category, catalogue } from './catalogue.ts';
import { files } from './files.ts';

/**
 * What is written by hand for one product. All fields are spread into the result, but `pictures`
 * and `detail` are replaced there: here they hold SVG sources, there the strings that `addPicture`
 * returns for them.
 */
interface Seed {
  /**
   * Used in an order both as `goodsSpuName` and as `siteGoodsSkuName`, because a seed has only one
   * variant.
   */
  name: string;
  /**
   * Must be a code from the catalogue. With an unknown code, building the list fails.
   */
  categoryCode: string;
  /**
   * The keys are labels in Chinese and differ between goods, so code can't count on a certain key.
   */
  specifications: Record<string, string>;
  unit: string;
  /**
   * Becomes `unitPrice` in an order. The lower price of an `offer` isn't copied there.
   */
  price: number;
  /**
   * For comparison with `price`, and higher than it in all seeds. It has no place in `ordered`.
   */
  marketPrice: number;
  /** The first one belongs to the goods themselves. */
  pictures: string[];
  /**
   * Only the name differs between stores; they all get the same avatar.
   */
  storeName: string;
  /** The site's fee for storing one piece. */
  storageFee: number;
  /** The site's fee for fitting one piece. Undefined if the site doesn't offer this. */
  laborFee?: number;
  /** Number of pieces delivered to the site. */
  delivered: number;
  /** Number of pieces sold at other sites. */
  soldElsewhere: number;
  /**
   * Goods with this flag stay in the list, so users of the list have to look at it themselves. It
   * isn't part of `ordered`.
   */
  isOffShelf?: boolean;
  slogan?: string;
  tags?: string[];
  /**
   * Becomes `startQuantity` in an order, for example 2 for the tyres sold in pairs. Undefined if
   * there is no minimum.
   */
  minPurchase?: number;
  /** A text or pictures. */
  detail?: string | string[];
  /** A package with a reduced price for a limited time. */
  offer?: { quantity: number; unitPrice: number; hours: number };
}

// biome-ignore format: goods a paragraph
const seeds: Seed[] = [
  {
    name: '国六车用尿素溶液', categoryCode: 'JCZ', specifications: { 净含量: '20kg', 浓度: '32.5%' },
    unit: '桶', price: 76, marketPrice: 92, pictures: [canister, carton],
    storeName: '西北车联养护商城', storageFee: 2.5, laborFee: 1.5, delivered: 96, soldElsewhere: 35_600,
    slogan: '-11℃不结晶，国六柴油车通用', tags: ['国六适用', '低温不结晶', '假一赔十', '七天无理由'],
    detail: '适用于装有SCR后处理系统的国四、国五、国六柴油车。\n请加注到尿素箱，切勿加入油箱；开封后请在12个月内用完。',
  },
  {
    name: '重负荷柴油机油', categoryCode: 'RHY', specifications: { 容量: '18L', 粘度: '20W-50' },
    unit: '桶', price: 288, marketPrice: 358, pictures: [drum],
    storeName: '陕西顺驰重卡配件直营店', storageFee: 12, laborFee: 20, delivered: 40, soldElsewhere: 3560,
    slogan: '长途重载，6万公里换油', tags: ['到店换油', '正品保障'],
    detail: '换油时请同时更换机油滤清器。',
  },
  {
    name: '全钢子午线载重轮胎 驱动轮专用加深花纹 耐磨耐载 适用牵引车、自卸车、搅拌车',
    categoryCode: 'LT', specifications: { 规格: '12R22.5', 层级: '18PR', 花纹深度: '19mm' },
    unit: '条', price: 1480, marketPrice: 1860, minPurchase: 2, pictures: [tyre, tread, axles],
    storeName: '陕西顺驰重卡配件直营店', storageFee: 25, laborFee: 60, delivered: 24, soldElsewhere: 820,
    slogan: '两条起购，到店免费动平衡', tags: ['三包一年', '到店安装', '免费动平衡', '支持运费支付', '全国联保'],
    detail: [tread, axles],
  },
  {
    name: '车用尿素溶液 车队装', categoryCode: 'JCZ', specifications: { 净含量: '10kg', 浓度: '32.5%' },
    unit: '桶', price: 42, marketPrice: 49.9, pictures: [canister, carton],
    storeName: '西北车联养护商城', storageFee: 1.2, laborFee: 1, delivered: 200, soldElsewhere: 1260,
    tags: ['限时特惠'],
    detail: '限时套餐，一次购买10桶，可分次提货。',
    offer: { quantity: 10, unitPrice: 35.8, hours: 51 },
  },
  {
    name: '柴油滤清器', categoryCode: 'LQQ', specifications: { 型号: 'CX0814', 精度: '5μm' },
    unit: '个', price: 68, marketPrice: 85, pictures: [filter],
    storeName: '陕西顺驰重卡配件直营店', storageFee: 3, delivered: 36, soldElsewhere: 56,
  },
  {
    name: '免维护蓄电池', categoryCode: 'XDC', specifications: { 容量: '180Ah', 电压: '12V' },
    unit: '只', price: 860, marketPrice: 990, pictures: [battery],
    storeName: '西北车联养护商城', storageFee: 18, laborFee: 30, delivered: 12, soldElsewhere: 340,
    slogan: '以旧换新，旧电池抵120元', tags: ['以旧换新', '质保15个月'],
    detail: '到店由站点负责更换，旧电池请交由站点回收。',
  },
  {
    name: '长效防冻冷却液', categoryCode: 'LQY', specifications: { 容量: '10L', 冰点: '-45℃' },
    unit: '桶', price: 118, marketPrice: 145, pictures: [bottle],
    storeName: '西北车联养护商城', storageFee: 4, laborFee: 10, delivered: 30, soldElsewhere: 2100,
  },
  {
    name: '机油滤清器', categoryCode: 'LQQ', specifications: { 型号: 'JX1016' },
    unit: '个', price: 45, marketPrice: 59, pictures: [filter],
    storeName: '陕西顺驰重卡配件直营店', storageFee: 2, laborFee: 8, delivered: 48, soldElsewhere: 990,
  },
  {
    name: '液压油 抗磨46号', categoryCode: 'RHY', specifications: { 容量: '200L' },
    unit: '桶', price: 2380, marketPrice: 2680, pictures: [drum],
    storeName: '陕西顺驰重卡配件直营店', storageFee: 40, delivered: 6, soldElsewhere: 18,
  },
  {
    name: '挂车轮胎', categoryCode: 'LT', specifications: { 规格: '11R22.5', 层级: '16PR' },
    unit: '条', price: 1260, marketPrice: 1520, pictures: [tyre],
    storeName: '陕西顺驰重卡配件直营店', storageFee: 22, laborFee: 55.5, delivered: 10, soldElsewhere: 12_400,
    detail: [axles],
  },
  {
    name: '车用尿素溶液（旧包装）', categoryCode: 'JCZ', specifications: { 净含量: '20kg' },
    unit: '桶', price: 69, marketPrice: 88, pictures: [canister],
    storeName: '西北车联养护商城', storageFee: 2, laborFee: 1.5, delivered: 3, soldElsewhere: 8800, isOffShelf: true,
  },
  {
    name: '齿轮油 GL-5', categoryCode: 'RHY', specifications: { 容量: '18L', 粘度: '85W-90' },
    unit: '桶', price: 326, marketPrice: 398, pictures: [drum],
    storeName: '陕西顺驰重卡配件直营店', storageFee: 11, laborFee: 25, delivered: 0, soldElsewhere: 0, isOffShelf: true,
  },
];

/**
 * Taken from the result of the function, so it has the fields of a seed as well as the added ones.
 */
export type SupplyGoods = ReturnType<typeof supplyGoods>;

/** Goods of the platform's shops that the demo site stores and hands out. */
export function supplySeeds({ use }: Platform): SupplyGoods[] {
  const { categories } = use(catalogue);
  const { addPicture } = use(files);
  // Stands outside the loop so that the picture is added once, not once for each product.
  const storeAvatar = addPicture(storeFront);
  return seeds.map((seed) => {
    // Matches by code because the ids of categories aren't known when the seeds are written.
    const category = categories.find(({ categoryCode }) => categoryCode === seed.categoryCode);
    // `find` may return undefined, and the cast hides this from the type checker. A seed with a
    // wrong code would throw when `category.id` is read.
    return supplyGoods(seed, category as Category, storeAvatar, addPicture);
  });
}

/**
 * Builds the complete record of one product. The site's fees get other names in `ordered`: the
 * first seed has a storage fee of 2.5 and a labour fee of 1.5, which become `siteProfitPrice` 2.5
 * and `laborPrice` 1.5. Without a labour fee, `laborPrice` is 0, while `laborFee` stays undefined
 * and so still shows that the site doesn't offer fitting.
 */
function supplyGoods(
  seed: Seed,
  category: Category,
  storeAvatar: string,
  addPicture: (svg: string) => string,
) {
  // The default turns a missing `detail` into an empty text, so the result always has a string or
  // an array there.
  const { name, specifications, unit, price, storeName, storageFee, laborFee, detail = '' } = seed;
  // `map` also passes the index and the array, so `addPicture` can't be given a second parameter
  // without changing this call.
  const pictures = seed.pictures.map(addPicture);
  // The spread comes first so that the converted `pictures` and `detail` replace those of the
  // seed. `offerEnds` counts from now: 51 hours are 51 × 3,600,000 = 183,600,000 ms. Without an
  // offer it's simply the current time, so only the presence of `offer` tells whether there is
  // one.
  return {
    ...seed,
    recordId: newId(),
    productId: newId(),
    pictures,
    detail: typeof detail === 'string' ? detail : detail.map(addPicture),
    offerEnds: Date.now() + (seed.offer?.hours ?? 0) * 3_600_000,
    /** The same goods in the format of an order. */
    ordered: {
      siteGoodsType: 'supplier_product',
      categoryId: category.id,
      ...pick(category, 'categoryCode', 'categoryName', 'firstCategoryName'),
      goodsSkuId: newId(),
      goodsSpuName: name,
      siteGoodsSkuName: name,
      specifications,
      goodsUnit: unit,
      unitPrice: price,
      startQuantity: seed.minPurchase,
      siteGoodsSkuMainPicture: pictures[0] ?? '',
      store: { storeName, storeAvatar, siteProfitPrice: storageFee, laborPrice: laborFee ?? 0 },
    } satisfies Goods,
  };
}
