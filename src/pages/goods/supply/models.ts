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

/** The site's conditions for goods of the platform. */
const siteFields = {
  id: required(id),
  /** 1 = the site charges a fee for fitting them. */
  chargeLaborFee: integer,
  laborFee: number,
  /** The fee for storing one piece. */
  profitAmount: number,
};

/** The site's record for platform goods that it stores, including the goods themselves. */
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
  /** 1 = the site also installs the goods, for a labour fee. */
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
  /** Whether this is a package of several pieces, which is cheaper for a limited time. */
  isPackage: flag,
  packageQuantity: integer,
  /** Price of one piece in the package. */
  unitPrice: number,
  expireRemainSecond: integer,
  mainImages: pictures,
  /** 1 = use `productDetail`, 2 = use `detailImages`. */
  productDetailType: integer,
  productDetail: text,
  detailImages: pictures,
  specifications: orEmpty(
    model('PlatformProductSpu', {
      categoryName: textOrEmpty,
      /** A file id. */
      logoUrl: text,
      /** JSON in the same format as in orders. */
      skuData: text,
    }),
  ),
});
export type PlatformProductDetail = Infer<typeof PlatformProductDetail>;
