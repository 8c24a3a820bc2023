import { customerFor } from '../drivers.ts';
import { newId } from '../newId.ts';
import { timestamp } from '../timestamp.ts';

export type Order = ReturnType<typeof newOrder>;
export type OrderState = 'waiting_write_off' | 'paid' | 'cancel' | 'wait_market_confirm' | 'refund';

export interface Goods {
  siteGoodsType: 'energy' | 'supplier_product' | 'single';
  categoryId: string;
  categoryCode: string;
  categoryName: string;
  firstCategoryName: string;
  goodsSkuId: string;
  siteGoodsSkuName: string;
  goodsSpuName: string;
  specifications: Record<string, string>;
  goodsUnit: string;
  unitPrice: number;
  siteGoodsSkuMainPicture: string;
  /** Id of goods of the site's own shop. */
  siteMallGoodsSkuId?: string;
  /** The minimum number that a driver must buy. 1 by default. */
  startQuantity?: number;
  /** The site's discount per unit. */
  siteDiscountVal?: number;
  /** For supply-chain goods, the shop that sells them and the site's fees per piece. */
  store?: { storeName: string; storeAvatar: string; siteProfitPrice: number; laborPrice: number };
}

interface Circumstances {
  /** A number that makes the orders differ from each other. */
  number: number;
  state: OrderState;
  minutesAgo: number;
  writeOffNumber: string;
}

/** Returns the site that hands out the goods, whoever sells them. */
export const siteIdOf = ({ siteId, pickupSiteId }: Order): string => siteId || pickupSiteId;

const minute = 60_000;

/** Creates an order with consistent amounts. They are computed in fen (1/100 yuan). */
export function newOrder(
  siteId: string,
  goods: Goods,
  { number, state, minutesAgo, writeOffNumber }: Circumstances,
) {
  const {
    siteGoodsType,
    specifications,
    unitPrice,
    siteDiscountVal = 0,
    startQuantity = 1,
    store,
    ...described
  } = goods;
  const isEnergy = siteGoodsType === 'energy';
  const { id: userId, userName, userPhone, truckNumber } = customerFor(goods.categoryCode, number);
  const goodsNum = isEnergy ? (6000 + ((number * 7919) % 24_000)) / 100 : startQuantity + (number % 3);

  const total = Math.round(unitPrice * 100 * goodsNum);
  const discount = Math.round(goodsNum * 100 * siteDiscountVal);
  const allowance = number % 4 === 0 && !store ? 500 : 0;
  const profit = Math.round((store?.siteProfitPrice ?? 0) * 100) * goodsNum;
  const labor = Math.round((store?.laborPrice ?? 0) * 100) * goodsNum;
  const fees = store && { ...store, siteProfit: profit / 100, siteLaborPrice: labor / 100 };
  const confirmed = store ? profit + labor : total - discount;
  const paid = store ? total : confirmed - allowance;

  const ordered = Date.now() - minutesAgo * minute;
  const after = (minutes: number) => timestamp(new Date(ordered + Math.min(minutes, minutesAgo) * minute));
  const isReturned = state === 'refund' || state === 'wait_market_confirm';
  const hasEnded = state === 'refund' || state === 'cancel';
  return {
    id: newId(),
    orderCode: `DD${after(0).replace(/\D/g, '')}${writeOffNumber.slice(-4)}`,
    siteGoodsType,
    state,
    /** Empty for supply-chain goods, because the site only hands them out. */
    siteId: store ? '' : siteId,
    pickupSiteId: store ? siteId : '',
    writeOffNumber,
    createTime: after(0),
    orderTime: after(0),
    userPayTime: after(1),
    payTime: state === 'paid' || isReturned ? after(14) : null,
    refundApplyTime: isReturned ? after(55) : null,
    refundTime: hasEnded ? after(190) : null,
    refundReason: isReturned
      ? `${isEnergy ? '加注' : '商品'}数量有误`
      : state === 'cancel'
        ? '用户下错单'
        : null,
    remark: isReturned ? '司机称实际数量比订单少，请核对。' : null,
    userId,
    userName,
    userPhone,
    ownerUserName: userName,
    ownerUserPhone: userPhone,
    truckNumber,
    ...described,
    goodsSkuArgsName: Object.values(specifications).join(' '),
    goodsSkuData: skuDataOf(specifications),
    goodsNum,
    unitPrice,
    shouldAmount: total / 100,
    siteTotalDiscount: discount / 100,
    siteConfirmPrice: confirmed / 100,
    actualAmount: paid / 100,
    platformAllowanceToSiteAmount: allowance / 100,
    ...fees,
    ...payment(paid, isEnergy ? number % 6 : 1 + (number % 2)),
  };
}

/** Returns specifications in the format of the services. */
export const skuDataOf = (specifications: Goods['specifications']): string =>
  JSON.stringify(
    Object.entries(specifications).map(([skuArgsName, skuArgsValue]) => ({ skuArgsName, skuArgsValue })),
  );

/** Returns the driver's payments. Their total is `paid`, in fen. */
function payment(paid: number, way: number) {
  const part = Math.round(paid * 0.3);
  const yuan = (fen: number) => fen / 100;
  switch (way) {
    case 0:
      return { freightAmount: yuan(paid - part), waybillPledgeAmount: yuan(part), advanceType: 'SITE' };
    case 1:
      return { wechatToSiteAmount: yuan(paid) };
    case 2:
      return { alipayAmount: yuan(paid), alipayToSiteAmount: yuan(paid) };
    case 3:
      return { siteProductionMeansToSiteAmount: yuan(paid - part), commonProductionMeansAmount: yuan(part) };
    case 4:
      return { fastAmount: yuan(paid - 300), deductionAmount: 3, useDeductionAmount: 1 };
    default:
      return { wechatToSiteAmount: yuan(paid), ownerShareAmount: 5.5 };
  }
}
