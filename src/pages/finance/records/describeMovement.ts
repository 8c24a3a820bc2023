import { allDecimals, twoDecimals } from '#common/format/amounts.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { moneyText } from '#kv_ui/moneyText.ts';
import type { TradeRecordDetail } from '../models.ts';
import { type RecordKind, recordType } from './recordTypes.ts';

type Fact = readonly [label: string, value: string | null];

/** Returns the texts of a record's detail page. An unknown type is shown like the income of an order. */
export function describeMovement(kind: RecordKind) {
  const { title = '商品收入', subject, facts } = recordType(kind);
  const isIncome = (kind.operateType || 'IN').toUpperCase() === 'IN';
  return {
    title,
    isIncome,
    nameOf: (detail: TradeRecordDetail) => subject ?? goodsName(detail),
    factsOf(detail: TradeRecordDetail): Fact[] {
      if (facts === 'settlement') return settlementFacts(detail, isIncome);
      if (facts === 'refund') return refundFacts(detail);
      return facts === 'fees' ? feeFacts(detail) : incomeFacts(detail);
    },
  };
}

const goodsName = ({ truckNumber, siteGoodsSkuName }: TradeRecordDetail) =>
  [truckNumber, siteGoodsSkuName].filter(Boolean).join('-');

const settlementFacts = ({ tradeNumber, createTime }: TradeRecordDetail, isIncome: boolean): Fact[] => [
  ['流水号', tradeNumber],
  [isIncome ? '收入时间' : '支出时间', createTime],
];

const orderFacts = (detail: TradeRecordDetail): Fact[] => [
  ['订单号', detail.orderCode],
  ['收入时间', detail.createTime],
  ['数量', twoDecimals(detail.goodsNum) + (detail.goodsUnit || energyUnitLabel(detail.categoryCode))],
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
  ['数量', allDecimals(detail.goodsNum) + (detail.goodsUnit ?? '')],
  ['退款金额', `¥${moneyText(detail.refundAmount ?? 0)}`],
];
