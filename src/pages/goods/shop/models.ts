import { type Infer, id, listOf, model, number, required, text, textOrEmpty } from '#common/models/model.ts';

/** "ONLINE": drivers can order it. "OFFLINE": only the site sees it, and only then it can be changed or deleted. */
export type SaleState = 'ONLINE' | 'OFFLINE';

/** One value of what tells goods of a category apart: 容量 4L. */
export const SkuArgument = model('SkuArgument', {
  /** Of the value that was chosen from the catalogue. */
  skuArgsId: id,
  /** Of the specification: 容量. */
  skuArgsName: textOrEmpty,
  /** What was chosen or, where the catalogue leaves it open, typed. */
  skuArgsValue: textOrEmpty,
  specificationId: id,
});
export type SkuArgument = Infer<typeof SkuArgument>;

/** Goods of the site's own shop as its list shows them. */
export const SiteMallGoodsSku = model('SiteMallGoodsSku', {
  id: required(id),
  siteMallGoodsSkuName: textOrEmpty,
  secondCategoryName: text,
  /** A single file id, unlike that of the whole record. */
  mainPictures: text,
  state: text,
  stock: number,
  unit: text,
  unitPrice: number,
});
export type SiteMallGoodsSku = Infer<typeof SiteMallGoodsSku>;

export const isOnSale = ({ state }: { state: string | null }): boolean => state === 'ONLINE';

/** The whole record of such goods: what is shown, changed and sent. */
export const MallGoodsSku = model('MallGoodsSku', {
  categoryId: id,
  /** Both levels: "车辆养护/润滑油". */
  categoryName: text,
  /** Goods are described by a text or by pictures. */
  description: text,
  detailPictures: listOf(required(text)),
  firstCategoryName: text,
  secondCategoryName: text,
  /** What category and specifications stand for in the platform's catalogue. */
  goodsSkuId: id,
  goodsSpuId: id,
  id,
  mainPictures: listOf(required(text)),
  siteId: id,
  siteMallAddressId: id,
  /** The address as a text. The service spells it so. */
  sitMallAddressStr: text,
  siteMallGoodsSkuName: text,
  siteMallGoodsType: text,
  skuData: listOf(SkuArgument),
  source: text,
  /** The least that a driver can buy. */
  startQuantity: number,
  state: text,
  stock: number,
  unit: text,
  /** "SYSTEM": from the platform's list of units; "CUSTOM": typed. */
  unitType: text,
  unitPrice: number,
});
export type MallGoodsSku = Infer<typeof MallGoodsSku>;

/** "容量/4L 粘度/15W-40" */
export const specificationText = ({ skuData }: Pick<MallGoodsSku, 'skuData'>): string =>
  skuData.map(({ skuArgsName, skuArgsValue }) => `${skuArgsName}/${skuArgsValue}`).join(' ');
