import {
  flag,
  type Infer,
  id,
  listOf,
  model,
  nullable,
  required,
  textOrEmpty,
} from '#common/models/model.ts';

/** One of the values that a specification offers. */
export const SpecificationArgument = model('SpecificationArgument', {
  id: required(id),
  specificationId: id,
  /** For example "4L", or "其他" (other) if the site can enter its own value. */
  arguments: textOrEmpty,
  /** Whether the site enters the value. */
  otherFlag: flag,
});
export type SpecificationArgument = Infer<typeof SpecificationArgument>;

/** A property that distinguishes products of the same category, such as 容量 (capacity). */
export const GoodsSpecification = model('GoodsSpecification', {
  specificationName: required(textOrEmpty),
  specificationArgRspDTOList: listOf(SpecificationArgument),
});
export type GoodsSpecification = Infer<typeof GoodsSpecification>;

const category = { id: required(id), categoryName: textOrEmpty };

/** A category with its subcategories. Goods belong to a subcategory. */
export const MallGoodsCategory = model('MallGoodsCategory', {
  ...category,
  childCategoryTreeList: listOf(model('MallGoodsCategoryChild', category)),
});
export type MallGoodsCategory = Infer<typeof MallGoodsCategory>;

/** The catalogue entry for a category and specifications, or null if there is none. */
export const CatalogueEntry = nullable(model('CatalogueEntry', { goodsSkuId: required(id), goodsSpuId: id }));
