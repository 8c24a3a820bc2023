import { money, plain } from '#common/format/amounts.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { moneyText } from '#kv_ui/moneyText.ts';
import type { TradeRecordDetail } from '../models.ts';

/** Which record is shown; the details themselves don't tell all of it. */
export interface MovementKind {
  businessType?: string;
  operateType?: string;
  paymentSource?: string;
}

type Fact = readonly [label: string, value: string | null];

interface Description {
  title: string;
  isIncome: boolean;
  nameOf(detail: TradeRecordDetail): string;
  factsOf(detail: TradeRecordDetail): Fact[];
}

/** How the details of a record read; one of which nothing is known is taken for an order that was written off. */
export function describeMovement({ businessType, operateType, paymentSource }: MovementKind): Description {
  const isIncome = (operateType || 'IN').toUpperCase() === 'IN';
  const isSupplied = paymentSource?.toUpperCase() === 'SUPPLIER_ORDER';
  const kind = describeKind(businessType?.toUpperCase(), isIncome, isSupplied);
  return isSupplied ? { ...kind, title: '供应链商品收入', nameOf: goodsName } : kind;
}

function describeKind(businessType: string | undefined, isIncome: boolean, isSupplied: boolean): Description {
  const ofGoods = { isIncome, nameOf: goodsName };
  switch (businessType) {
    case 'FREIGHT_PAY_PAID_SETTLE':
      return { ...settlement(isIncome), nameOf: () => '资金账户结算收入' };
    case 'CREDIT_ACCOUNT_OUT':
      return { ...settlement(isIncome), nameOf: () => '应收款账户结算支出' };
    case 'MARKET_ORDER_USER_REFUND':
      return { ...ofGoods, title: '订单退款', factsOf: refundFacts };
    default:
      return { ...ofGoods, title: '商品收入', factsOf: isSupplied ? feeFacts : incomeFacts };
  }
}

const goodsName = ({ truckNumber, siteGoodsSkuName }: TradeRecordDetail) =>
  [truckNumber, siteGoodsSkuName].filter(Boolean).join('-');

const settlement = (isIncome: boolean) => ({
  title: '预支运费结算',
  isIncome,
  factsOf: ({ tradeNumber, createTime }: TradeRecordDetail): Fact[] => [
    ['流水号', tradeNumber],
    [isIncome ? '收入时间' : '支出时间', createTime],
  ],
});

const orderFacts = (detail: TradeRecordDetail): Fact[] => [
  ['订单号', detail.orderCode],
  ['收入时间', detail.createTime],
  ['数量', money(detail.goodsNum) + (detail.goodsUnit || energyUnitLabel(detail.categoryCode))],
];

const feeFacts = (detail: TradeRecordDetail): Fact[] => [
  ...orderFacts(detail),
  ['仓储服务费', `¥${moneyText(detail.siteProfit ?? 0)}`],
  ['工时费', `¥${moneyText(detail.siteLaborPrice ?? 0)}`],
];

function incomeFacts(detail: TradeRecordDetail): Fact[] {
  const allowance = detail.platformAllowanceToSiteAmount ?? 0;
  const advanced = detail.waybillPledgeToSiteAmount ?? 0;
  const hasAdvanced = detail.advanceType?.toLowerCase() === 'site' && advanced > 0;
  const amount = `￥${moneyText(detail.paymentToSiteTotalAmount ?? 0)}`;
  return [
    ...orderFacts(detail),
    ['收入金额', hasAdvanced ? `${amount}（预支运费￥${moneyText(advanced)}）` : amount],
    ...(allowance > 0 ? [['平台补贴', `￥${moneyText(allowance)}`] as const] : []),
  ];
}

const refundFacts = (detail: TradeRecordDetail): Fact[] => [
  ['订单号', detail.orderCode],
  ['退款时间', detail.createTime],
  ['数量', plain(detail.goodsNum) + (detail.goodsUnit ?? '')],
  ['退款金额', `¥${moneyText(detail.refundAmount ?? 0)}`],
];
