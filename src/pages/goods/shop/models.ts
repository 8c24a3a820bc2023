import { type Infer, id, listOf, model, number, required, text, textOrEmpty } from '#common/models/model.ts';

/**
 * "ONLINE" means that drivers can order the goods. With "OFFLINE", only the site sees them and can change or
 * delete them.
 */
export type SaleState = 'ONLINE' | 'OFFLINE';

/** A specification that distinguishes products of the same category, with its value: 容量 4L (capacity, 4 l). */
export const SkuArgument = model('SkuArgument', {
  /** Id of the value selected from the catalogue. */
  skuArgsId: id,
  /** Name of the specification, such as 容量 (capacity). */
  skuArgsName: textOrEmpty,
  /** The selected value, or the typed one if the catalogue leaves it open. */
  skuArgsValue: textOrEmpty,
  specificationId: id,
});
export type SkuArgument = Infer<typeof SkuArgument>;

/** Goods of the site's shop with the data for the list. */
export const SiteMallGoodsSku = model('SiteMallGoodsSku', {
  id: required(id),
  siteMallGoodsSkuName: textOrEmpty,
  secondCategoryName: text,
  /** A single file id. In the complete record, this is a list. */
  mainPictures: text,
  state: text,
  stock: number,
  unit: text,
  unitPrice: number,
});
export type SiteMallGoodsSku = Infer<typeof SiteMallGoodsSku>;

export const isOnSale = ({ state }: { state: string | null }): boolean => state === 'ONLINE';

/** The complete record of such goods, for showing and changing them. */
export const MallGoodsSku = model('MallGoodsSku', {
  categoryId: id,
  /** The names of both levels: "车辆养护/润滑油". */
  categoryName: text,
  /** Used if there are no `detailPictures`. */
  description: text,
  detailPictures: listOf(required(text)),
  firstCategoryName: text,
  secondCategoryName: text,
  /** Ids of the catalogue entry for the category and the specifications. */
  goodsSkuId: id,
  goodsSpuId: id,
  id,
  mainPictures: listOf(required(text)),
  siteId: id,
  siteMallAddressId: id,
  /** The address as text. The spelling is that of the service. */
  sitMallAddressStr: text,
  siteMallGoodsSkuName: text,
  siteMallGoodsType: text,
  skuData: listOf(SkuArgument),
  source: text,
  /** The minimum number that a driver must buy. */
  startQuantity: number,
  state: text,
  stock: number,
  unit: text,
  /** "SYSTEM" for a unit from the platform's list, "CUSTOM" for one that the user has typed. */
  unitType: text,
  unitPrice: number,
});
export type MallGoodsSku = Infer<typeof MallGoodsSku>;

/** Formats specifications as "容量/4L 粘度/15W-40". */
export const specificationText = ({ skuData }: Pick<MallGoodsSku, 'skuData'>): string =>
  skuData.map(({ skuArgsName, skuArgsValue }) => `${skuArgsName}/${skuArgsValue}`).join(' ');
