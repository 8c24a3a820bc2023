import type { TradeRecord } from '../models.ts';

/** What the records can be narrowed to, and the kinds of records that belong to it. */
const businessTypes = {
  收入: ['PRODUCTION_MEANS_PAYMENT', 'MARKET_ORDER_WRITE_OFF'],
  提现: ['WITHDRAW_EXPENSE'],
  结算: ['CREDIT_ACCOUNT_OUT', 'FREIGHT_PAY_PAID_SETTLE'],
  订单退款: ['MARKET_ORDER_USER_REFUND'],
  预付款核销提现: ['SUPPLIER_PREPAYMENT'],
};

export const tradeRecordFilters = new Map([
  ['全部', Object.values(businessTypes).flat()],
  ...Object.entries(businessTypes),
]);

const withdrawStatusLabels = new Map<unknown, string>([
  ['1', '处理中'],
  ['2', '成功'],
  ['3', '失败'],
]);

/** How far a withdrawal is; "" when the service doesn't say. */
export const withdrawStatusLabel = ({ withdrawStatus }: TradeRecord): string =>
  withdrawStatusLabels.get(withdrawStatus) ?? '';

/** What the money has moved for. */
export function tradeRecordLabel(record: TradeRecord): string {
  if (record.paymentSource === 'SUPPLIER_ORDER') return '供应链商品收入';
  switch (record.businessType) {
    case 'PRODUCTION_MEANS_PAYMENT':
    case 'MARKET_ORDER_WRITE_OFF':
      return record.accountType === 'CREDIT_ACCOUNT' ? '商品收入（预支运费）' : '商品收入';
    case 'WITHDRAW_EXPENSE': {
      const status = withdrawStatusLabel(record);
      return status ? `提现（${status}）` : '提现';
    }
    case 'CREDIT_ACCOUNT_OUT':
      return '预支运费结算（应收款账户）';
    case 'FREIGHT_PAY_PAID_SETTLE':
      return '预支运费结算（资金账户）';
    case 'MARKET_ORDER_USER_REFUND':
      return '订单退款';
    case 'SUPPLIER_PREPAYMENT':
      return '预付款核销提现';
    default:
      return '';
  }
}

const tradeStatusLabels = new Map<unknown, string>([
  ['1', '提现中'],
  ['2', '提现成功'],
  ['3', '提现失败'],
]);

/** How far a withdrawal is; other records have such a state too. */
export const tradeStatusLabel = ({ businessType, tradeStatus }: TradeRecord) =>
  businessType === 'WITHDRAW_EXPENSE' ? tradeStatusLabels.get(tradeStatus) : undefined;

export const isIncome = ({ operateType, tradeStatus }: TradeRecord): boolean =>
  operateType.toUpperCase() === 'IN' || tradeStatus === 3;
