import {
  flag,
  type Infer,
  id,
  integer,
  listOf,
  model,
  number,
  orEmpty,
  required,
  text,
  textOrEmpty,
} from '#common/models/model.ts';

/** What the site gets for platform goods, as the record says that it has of them. */
const siteFields = {
  id: required(id),
  /** 1 = it takes a fee for fitting them. */
  chargeLaborFee: integer,
  laborFee: number,
  /** For keeping one piece. */
  profitAmount: number,
};

/** The site's record of platform goods that it keeps, with the goods themselves. */
export const PickupStoreProduct = model('PickupStoreProduct', {
  ...siteFields,
  totalStock: integer,
  rspDTO: orEmpty(
    model('PlatformProduct', {
      id,
      productName: textOrEmpty,
      /** A file id. */
      mainUrl: text,
      soldQuantity: integer,
      unit: text,
      /** 1 = drivers can order them. */
      shelfStatus: integer,
      specifications: orEmpty(model('PlatformProductSpec', { categoryName: textOrEmpty })),
    }),
  ),
});
export type PickupStoreProduct = Infer<typeof PickupStoreProduct>;

/** The same record without the goods. */
export const PickupStoreInfo = model('PickupStoreInfo', {
  ...siteFields,
  /** 1 = the site fits them. */
  maintenanceService: integer,
});
export type PickupStoreInfo = Infer<typeof PickupStoreInfo>;

const pictures = listOf(model('ProductImageEntry', { imageUrl: text }));

export const PlatformProductDetail = model('PlatformProductDetail', {
  id: required(id),
  productName: textOrEmpty,
  slogan: text,
  tags: listOf(text),
  unit: text,
  salePrice: number,
  marketPrice: number,
  minPurchaseQuantity: integer,
  soldCount: integer,
  /** Some pieces at once, cheaper for a time. */
  isPackage: flag,
  packageQuantity: integer,
  /** Of a piece in the package. */
  unitPrice: number,
  expireRemainSecond: integer,
  mainImages: pictures,
  /** 1 = `productDetail`, 2 = `detailImages`. */
  productDetailType: integer,
  productDetail: text,
  detailImages: pictures,
  specifications: orEmpty(
    model('PlatformProductSpu', {
      categoryName: textOrEmpty,
      /** A file id. */
      logoUrl: text,
      /** JSON, as in orders. */
      skuData: text,
    }),
  ),
});
export type PlatformProductDetail = Infer<typeof PlatformProductDetail>;
