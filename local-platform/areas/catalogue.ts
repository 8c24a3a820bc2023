/*
 * Builds the catalogue of goods categories from a constant tree and finds the ids of goods by
 * category and values. Each category, specification and value gets a new id at setup, and clients
 * send these ids back. `findSku` is the common check: the request route uses it for goods that a
 * user has chosen, and `describe` for goods given by code and plain values. Both share one map of
 * goods ids, so the same choice of values leads to the same id.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { type Fields, fields } from '../services.ts';

/** Placeholder for a value that the site enters itself. */
const other = '其他';

/** The specifications of a category with the values in the catalogue. */
type Specifications = Record<string, string[]>;

/**
 * The order of the specifications matters: `describe` takes its values in this order, and
 * `notMade` is compared with values joined in it. A list with `other` lets a site enter its own
 * value.
 */
const tree: Record<string, [code: string, name: string, specifications: Specifications][]> = {
  车辆养护: [
    ['JCZ', '车用尿素', { 净含量: ['10kg', '20kg', other], 浓度: ['32.5%', '40%'] }],
    ['RHY', '润滑油', { 容量: ['1L', '4L', '18L', '200L'], 粘度: ['10W-40', '15W-40', '20W-50', '80W-90'] }],
    ['LQY', '冷却液', { 容量: ['2L', '4L', '10L'], 冰点: ['-25℃', '-35℃', '-45℃'] }],
    ['QJ', '清洁用品', { 容量: ['500ml', '2L', other], 冰点: ['0℃', '-25℃', '-40℃'] }],
  ],
  汽车配件: [
    ['LT', '轮胎', { 规格: ['12R22.5', '11.00R20', '295/80R22.5'], 层级: ['16PR', '18PR', '20PR'] }],
    ['LQQ', '滤清器', { 类型: ['机油滤清器', '柴油滤清器', '空气滤清器'], 适用车型: [other] }],
    ['XDC', '蓄电池', { 电压: ['12V', '24V'], 容量: ['100Ah', '180Ah', '200Ah'] }],
    ['ZM', '灯具', { 电压: ['12V', '24V'], 规格: [other] }],
  ],
  食品饮料: [
    ['YL', '饮料', { 规格: ['550ml×24瓶', '250ml×24罐', '4.5L×4桶', other] }],
    [
      'FBSP',
      '方便食品',
      { 口味: ['红烧牛肉', '老坛酸菜', '香辣', other], 规格: ['单桶', '12桶装', '24桶装'] },
    ],
  ],
  生活用品: [
    ['RYBH', '日用百货', { 规格: [other] }],
    ['LB', '劳保用品', { 尺码: ['均码', 'M', 'L', 'XL'], 材质: ['棉线', '丁腈', '牛皮', other] }],
  ],
};

/** Combinations that don't exist, so the catalogue has no goods for them. */
const notMade = ['200L 80W-90', '12V 200Ah'];

/**
 * Served to clients as a list of options by the dictionaries.
 */
const units = ['个', '瓶', '桶', '箱', '件', '条', '双', '包', '袋', '盒', '罐', '套', '支', 'kg', 'L', '吨'];

/**
 * The id is made first because each value refers back to it in `specificationId`. Positions are
 * sent as text and start at "1".
 */
function newSpecification(specificationName: string, values: string[], index: number) {
  const id = newId();
  return {
    id,
    sort: String(index + 1),
    specificationName,
    isChecked: false,
    specificationArgRspDTOList: values.map((value) => ({
      id: newId(),
      arguments: value,
      specificationId: id,
      isChecked: false,
      otherFlag: value === other,
    })),
  };
}

type Specification = ReturnType<typeof newSpecification>;
type SpecificationArgument = Specification['specificationArgRspDTOList'][number];
export type Category = ReturnType<typeof newCategory>;

/** The value of a specification, as goods contain it. */
export interface SkuArgument {
  /**
   * The id of the chosen catalogue value. For a value entered by the site it is the id of the
   * `other` entry.
   */
  skuArgsId: string;
  /**
   * The name of the specification, not of the value. `findSku` matches entries by it.
   */
  skuArgsName: string;
  /**
   * The text of the value, which may differ from the catalogue if the site entered it.
   */
  skuArgsValue: string;
  specificationId: string;
}

/**
 * Copies the id and name of the parent into the category, so a category can be used without its
 * tree.
 */
function newCategory(
  [categoryCode, categoryName, specifications]: [string, string, Specifications],
  first: { id: string; categoryName: string },
) {
  return {
    id: newId(),
    categoryCode,
    categoryName,
    firstCategoryId: first.id,
    firstCategoryName: first.categoryName,
    goodsSpuId: newId(),
    specifications: Object.entries(specifications).map(([name, values], index) =>
      newSpecification(name, values, index),
    ),
  };
}

/** The categories of goods other than energy, with their specifications. */
export function catalogue({ bff, mall }: Platform) {
  // The first group gets the code FL1. Its children hold the full categories, and the flat list
  // below contains the same objects.
  const firstCategories = Object.entries(tree).map(([categoryName, children], index) => {
    const first = { id: newId(), categoryCode: `FL${index + 1}`, categoryName };
    return { ...first, children: children.map((child) => newCategory(child, first)) };
  });
  const categories = firstCategories.flatMap(({ children }) => children);
  const skuIds = new Map<string, string>();

  // Searches second-level categories only, so the id of a group such as FL1 is refused like an
  // unknown one.
  function category(id: unknown): Category {
    const found = categories.find((one) => one.id === id);
    if (!found) throw new ApiError('商品品类不存在，请重新选择');
    return found;
  }

  /**
   * Returns the catalogue entry for this category and these values. `fits` checks whether an entry names its
   * value correctly.
   */
  function findSku(
    categoryId: unknown,
    skuData: unknown,
    fits: (entry: Fields, value: SpecificationArgument) => boolean,
  ) {
    // Throws for an unknown category before any value is looked at.
    const { specifications, goodsSpuId } = category(categoryId);
    const entries = [skuData].flat().map(fields);
    // Walks through the category's specifications, not the entries sent, so the result has
    // catalogue order whatever the order of the request.
    const values = specifications.map(({ specificationName, specificationArgRspDTOList }) => {
      const entry = entries.find(({ skuArgsName }) => skuArgsName === specificationName);
      if (!entry) throw new ApiError(`请选择${specificationName}`);
      // The id is searched only within this specification, so a value of another specification is
      // refused even if its text is the same.
      const value = specificationArgRspDTOList.find(({ id }) => id === entry.skuArgsId);
      if (!value || !fits(entry, value))
        throw new ApiError(`${specificationName}与平台商品库不一致，请重新选择`);
      return value;
    });
    // Every specification has found an entry by now, so a different length means surplus or
    // repeated entries, such as three for a category with two specifications.
    if (entries.length !== values.length) throw new ApiError('规格参数与商品品类不一致，请重新选择');
    // The values are joined by a space in catalogue order: 200L and 80W-90 give "200L 80W-90",
    // which is refused.
    if (notMade.includes(values.map((value) => value.arguments).join(' '))) {
      throw new ApiError('平台商品库暂无该规格的商品，请联系客服添加');
    }
    // Value ids are new for each specification of each category, so the key needs no category id.
    // Values entered by a site all share the id of `other`, so "30kg" and "50kg" get the same
    // goods id.
    const key = values.map(({ id }) => id).join();
    const goodsSkuId = skuIds.get(key) ?? newId();
    skuIds.set(key, goodsSkuId);
    return { goodsSkuId, goodsSpuId };
  }

  // Sends two levels without specifications, which clients fetch per category from the next route.
  // The parent's `id` becomes the `pid` of its children.
  bff.post('/gas-station-bff/api/site-mall-goods/goods-specifications-args/mall-goods-category', () =>
    firstCategories.map(({ id, categoryCode, categoryName, children }) => ({
      ...{ id, categoryCode, categoryName, layer: '1', pid: '0', isChecked: false },
      childCategoryTreeList: children.map((child) => ({
        id: child.id,
        categoryCode: child.categoryCode,
        categoryName: child.categoryName,
        layer: '2',
        pid: id,
        isChecked: false,
        childCategoryTreeList: [],
      })),
    })),
  );

  mall.get(
    '/product/api/categories/:categoryId/specifications',
    ({ params }) => category(params.categoryId).specifications,
  );

  mall.post('/product/api/goods-spus/check-info/goods-skus', ({ body }) =>
    // For a value entered by a site, the request contains only the entry that allows it.
    findSku(body.categoryId, body.skuData, (entry, value) => entry.skuArgsValue === value.arguments),
  );

  /**
   * Describes goods in the same format as the app. A value that isn't in the catalogue counts as entered by
   * the site.
   */
  function describe(categoryCode: string, values: readonly string[]) {
    // The code must exist in the tree. The cast hides a failed search, and destructuring undefined
    // would then throw.
    const { id: categoryId, specifications } = categories.find(
      (one) => one.categoryCode === categoryCode,
    ) as Category;
    // For JCZ with "50kg" and "32.5%", the first value isn't listed and gets the id of `other` but
    // keeps its text, while the second gets its own id. If a list has no `other`, the id stays
    // empty and `findSku` throws.
    const skuData = specifications.map(({ id, specificationName, specificationArgRspDTOList }, index) => {
      const skuArgsValue = values[index] ?? '';
      const value =
        specificationArgRspDTOList.find((one) => one.arguments === skuArgsValue) ??
        specificationArgRspDTOList.find(({ otherFlag }) => otherFlag);
      return {
        skuArgsId: value?.id ?? '',
        skuArgsName: specificationName,
        skuArgsValue,
        specificationId: id,
      };
    });
    // The check of the text is switched off, because a value entered by the site never equals the
    // text of `other`.
    return { categoryId, skuData, ...findSku(categoryId, skuData, () => true) };
  }

  return { categories, category, findSku, describe, units };
}
