import { flag, type Infer, id, integer, model, number, text } from '#common/models/model.ts';

/** What an order was for, in the order of the tabs. */
export const orderKinds = [
  { value: 'energy', label: '能源类' },
  { value: 'supplier_product', label: '供应链商品' },
  { value: 'single', label: '商铺商品' },
] as const;
export type OrderKind = (typeof orderKinds)[number]['value'];

/** The states in which a site sees its orders, in the order of the filter. */
export const orderStates = ['waiting_write_off', 'paid', 'cancel', 'wait_market_confirm', 'refund'] as const;
export type OrderState = (typeof orderStates)[number];

/** What a list shows. */
const orderFields = {
  id,
  /** An `OrderKind`; more may come. */
  siteGoodsType: text,
  /** An `OrderState`, or "waiting_confirm" while the driver checks the order. */
  state: text,
  createTime: text,
  orderTime: text,
  userName: text,
  truckNumber: text,
  categoryCode: text,
  categoryName: text,
  firstCategoryName: text,
  siteGoodsSkuName: text,
  /** A file id, as `storeAvatar`. */
  siteGoodsSkuMainPicture: text,
  /** JSON, see `specificationText`. */
  goodsSkuData: text,
  goodsUnit: text,
  goodsNum: number,
  unitPrice: number,
  shouldAmount: number,
  siteTotalDiscount: number,
  /** What the site gets. */
  siteConfirmPrice: number,
  /** What the driver paid. */
  actualAmount: number,
  /** Freight that was paid out before the transport was done, by the one whom `advanceType` names. */
  waybillPledgeAmount: number,
  advanceType: text,
  /** The shop on the platform that sold supply-chain goods. */
  storeName: text,
  storeAvatar: text,
  /** The site's fees for one piece of supply-chain goods. */
  siteProfitPrice: number,
  laborPrice: number,
};

export const OrderListItem = model('OrderListItem', orderFields);
export type OrderListItem = Infer<typeof OrderListItem>;
/** One that hasn't been read yet. */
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
  /** Paid by Alipay: for goods. */
  alipayAmount: number,
  /** Paid by Alipay: for energy. */
  alipayToSiteAmount: number,
  freightAmount: number,
  fastAmount: number,
  /** 1 = the driver used up cash-back. */
  useDeductionAmount: integer,
  deductionAmount: number,
  ownerShareAmount: number,
});
export type OrderDetailModel = Infer<typeof OrderDetailModel>;

/** The order behind a driver's code. */
export const WriteOffOrder = model('WriteOffOrder', {
  ...orderFields,
  orderCode: text,
  userPhone: text,
  ownerUserName: text,
  ownerUserPhone: text,
});
export type WriteOffOrder = Infer<typeof WriteOffOrder>;

/** Goods from a shelf, not energy: they have details and a write-off dialog of their own. */
export const isGoodsOrder = ({ siteGoodsType }: Pick<OrderListItem, 'siteGoodsType'>): boolean =>
  siteGoodsType === 'single' || siteGoodsType === 'supplier_product';

/** By what the site's people know an order, for messages that may come when they are at another one. */
export const orderName = ({
  truckNumber,
  userName,
  siteGoodsSkuName,
}: Pick<OrderListItem, 'truckNumber' | 'userName' | 'siteGoodsSkuName'>): string =>
  [truckNumber || userName, siteGoodsSkuName].filter(Boolean).join(' ');

/** "4L;15W-40", or "" where the specifications can't be read: an order must not get stuck on them. */
export function specificationText({ goodsSkuData }: Pick<OrderListItem, 'goodsSkuData'>): string {
  try {
    const entries: { skuArgsValue?: unknown }[] = JSON.parse(goodsSkuData ?? '[]');
    return entries.map(({ skuArgsValue }) => skuArgsValue ?? '').join(';');
  } catch {
    return '';
  }
}

/** "车辆养护/润滑油;4L;15W-40" */
export function goodsDescription(
  order: Pick<OrderListItem, 'firstCategoryName' | 'categoryName' | 'goodsSkuData'>,
): string {
  const category = `${order.firstCategoryName ?? ''}/${order.categoryName ?? ''}`;
  return [category, specificationText(order)].filter(Boolean).join(';');
}

const statisticsFields = {
  /** The energy kind whose sum is shown, see `energyGoodsTotal`. */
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
  /** Such as "4.8". */
  siteShopPoints: text,
  /** The site has advanced freight: there are details to show. */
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

/** What both of them count. */
export type OrderStatistics = Pick<OrderStatisticsDetail, keyof typeof statisticsFields>;

/** A category of goods that the site has sold. */
export const OrderedCategory = model('OrderedCategory', { categoryId: text, categoryName: text });
export type OrderedCategory = Infer<typeof OrderedCategory>;

/** One kind of fuel that the site has sold. */
export const ChainOrderGoodsOption = model('ChainOrderGoodsOption', {
  goodsSkuId: text,
  goodsSpuName: text,
  goodsSkuArgsName: text,
});
export type ChainOrderGoodsOption = Infer<typeof ChainOrderGoodsOption>;

/** An order from before the platform had sites; `state` is a text to show. */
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
