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
  /** "4L", or what stands for a value of the site's own: "其他". */
  arguments: textOrEmpty,
  /** The site types the value itself. */
  otherFlag: flag,
});
export type SpecificationArgument = Infer<typeof SpecificationArgument>;

/** What tells the goods of a category apart: 容量. */
export const GoodsSpecification = model('GoodsSpecification', {
  specificationName: required(textOrEmpty),
  specificationArgRspDTOList: listOf(SpecificationArgument),
});
export type GoodsSpecification = Infer<typeof GoodsSpecification>;

const category = { id: required(id), categoryName: textOrEmpty };

/** A category of goods with those below it, to which goods belong. */
export const MallGoodsCategory = model('MallGoodsCategory', {
  ...category,
  childCategoryTreeList: listOf(model('MallGoodsCategoryChild', category)),
});
export type MallGoodsCategory = Infer<typeof MallGoodsCategory>;

/** The entry of the platform's catalogue that category and specifications stand for; null without one. */
export const CatalogueEntry = nullable(model('CatalogueEntry', { goodsSkuId: required(id), goodsSpuId: id }));
