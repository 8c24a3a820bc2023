import { flag, type Infer, id, integer, model, number, text } from '#common/models/model.ts';

/** The kinds of goods that an order can be for, in the order of the tabs. */
export const orderKinds = [
  { value: 'energy', label: '能源类' },
  { value: 'supplier_product', label: '供应链商品' },
  { value: 'single', label: '商铺商品' },
] as const;
export type OrderKind = (typeof orderKinds)[number]['value'];

/** The states of orders that are shown to sites, in the order of the filter. */
export const orderStates = ['waiting_write_off', 'paid', 'cancel', 'wait_market_confirm', 'refund'] as const;
export type OrderState = (typeof orderStates)[number];

/** The fields that lists need. */
const orderFields = {
  id,
  /** An `OrderKind`. The services may add others. */
  siteGoodsType: text,
  /** An `OrderState`, or "waiting_confirm" while the driver is checking the order. */
  state: text,
  createTime: text,
  orderTime: text,
  userName: text,
  truckNumber: text,
  categoryCode: text,
  categoryName: text,
  firstCategoryName: text,
  siteGoodsSkuName: text,
  /** A file id, like `storeAvatar`. */
  siteGoodsSkuMainPicture: text,
  /** JSON. See `specificationText`. */
  goodsSkuData: text,
  goodsUnit: text,
  goodsNum: number,
  unitPrice: number,
  shouldAmount: number,
  siteTotalDiscount: number,
  /** The amount that the site receives. */
  siteConfirmPrice: number,
  /** The amount that the driver has paid. */
  actualAmount: number,
  /** Freight that was paid to the driver in advance. `advanceType` tells who has paid it. */
  waybillPledgeAmount: number,
  advanceType: text,
  /** The shop on the platform that has sold supply-chain goods. */
  storeName: text,
  storeAvatar: text,
  /** The site's fees per piece of supply-chain goods. */
  siteProfitPrice: number,
  laborPrice: number,
};

export const OrderListItem = model('OrderListItem', orderFields);
export type OrderListItem = Infer<typeof OrderListItem>;
/** An order that hasn't been decoded yet. */
export type RawOrder = { [Key in keyof OrderListItem]?: unknown };

export const OrderDetailModel = model('OrderDetailModel', {
  ...orderFields,
  orderCode: text,
  userPhone: text,
  userPayTime: text,
  /** When the goods were handed over. */
  payTime: text,
  refundApplyTime: text,
  /** When the order was cancelled or refunded. */
  refundTime: text,
  refundReason: text,
  remark: text,
  /** The site's fees for the whole order. */
  siteProfit: number,
  siteLaborPrice: number,
  platformAllowanceToSiteAmount: number,
  siteProductionMeansToSiteAmount: number,
  commonProductionMeansAmount: number,
  wechatToSiteAmount: number,
  /** Amount paid with Alipay for goods. */
  alipayAmount: number,
  /** Amount paid with Alipay for energy. */
  alipayToSiteAmount: number,
  freightAmount: number,
  fastAmount: number,
  /** 1 = the driver has used cashback. */
  useDeductionAmount: integer,
  deductionAmount: number,
  ownerShareAmount: number,
});
export type OrderDetailModel = Infer<typeof OrderDetailModel>;

/** The order for a driver's redemption code. */
export const WriteOffOrder = model('WriteOffOrder', {
  ...orderFields,
  orderCode: text,
  userPhone: text,
  ownerUserName: text,
  ownerUserPhone: text,
});
export type WriteOffOrder = Infer<typeof WriteOffOrder>;

/**
 * Whether this is an order for goods, not for energy. Such orders have their own detail page and redemption
 * dialog.
 */
export const isGoodsOrder = ({ siteGoodsType }: Pick<OrderListItem, 'siteGoodsType'>): boolean =>
  siteGoodsType === 'single' || siteGoodsType === 'supplier_product';

/**
 * Returns a name by which the staff recognise the order. Used in messages that may appear after the user has
 * moved on to another order.
 */
export const orderName = ({
  truckNumber,
  userName,
  siteGoodsSkuName,
}: Pick<OrderListItem, 'truckNumber' | 'userName' | 'siteGoodsSkuName'>): string =>
  [truckNumber || userName, siteGoodsSkuName].filter(Boolean).join(' ');

/** Returns the specifications as "4L;15W-40", or "" if they can't be read, so that the order can still be handled. */
export function specificationText({ goodsSkuData }: Pick<OrderListItem, 'goodsSkuData'>): string {
  try {
    const entries: { skuArgsValue?: unknown }[] = JSON.parse(goodsSkuData ?? '[]');
    return entries.map(({ skuArgsValue }) => skuArgsValue ?? '').join(';');
  } catch {
    return '';
  }
}

/** Returns, for example, "车辆养护/润滑油;4L;15W-40". */
export function goodsDescription(
  order: Pick<OrderListItem, 'firstCategoryName' | 'categoryName' | 'goodsSkuData'>,
): string {
  const category = `${order.firstCategoryName ?? ''}/${order.categoryName ?? ''}`;
  return [category, specificationText(order)].filter(Boolean).join(';');
}

const statisticsFields = {
  /** The kind of energy whose total is shown. See `energyGoodsTotal`. */
  categoryCode: text,
  goodsUnit: text,
  orderCount: number,
  sumActualAmount: number,
  sumSiteConfirmPrice: number,
  sumSiteTotalDiscount: number,
  sumLNGGoodsNum: number,
  sumCYGoodsNum: number,
  sumJCGoodsNum: number,
  sumDGoodsNum: number,
};

export const OrderCountStatistics = model('OrderCountStatistics', {
  ...statisticsFields,
  /** The site's rating, such as "4.8". */
  siteShopPoints: text,
  /** Whether the site has paid freight in advance, so that there are details to show. */
  existsSiteAdvanceFlag: flag,
});
export type OrderCountStatistics = Infer<typeof OrderCountStatistics>;

export const OrderStatisticsDetail = model('OrderStatisticsDetail', {
  ...statisticsFields,
  waybillPledgeSiteAdvanceToSiteAmount: number,
  waybillPledgeSiteAdvanceOrderCount: number,
  otherAdvanceToSiteAmount: number,
  otherAdvanceOrderCount: number,
});
export type OrderStatisticsDetail = Infer<typeof OrderStatisticsDetail>;

/** The fields that both kinds of statistics contain. */
export type OrderStatistics = Pick<OrderStatisticsDetail, keyof typeof statisticsFields>;

/** A category of goods that the site has sold. */
export const OrderedCategory = model('OrderedCategory', { categoryId: text, categoryName: text });
export type OrderedCategory = Infer<typeof OrderedCategory>;

/** A kind of fuel that the site has sold. */
export const ChainOrderGoodsOption = model('ChainOrderGoodsOption', {
  goodsSkuId: text,
  goodsSpuName: text,
  goodsSkuArgsName: text,
});
export type ChainOrderGoodsOption = Infer<typeof ChainOrderGoodsOption>;

/** An order of the former system. `state` is a text for the user. */
export const HistoryOrderItem = model('HistoryOrderItem', {
  orderCode: text,
  truckNumber: text,
  phone: text,
  goodsName: text,
  unitPrice: number,
  goodsNum: number,
  shouldAmount: number,
  actualAmount: number,
  totalMinus: number,
  createTime: text,
  payTime: text,
  state: text,
});
export type HistoryOrderItem = Infer<typeof HistoryOrderItem>;
