import type { Route } from '#kv_component_library/navigation/Route.ts';
import type { TradeRecord } from '../models.ts';
import { withdrawStatusLabel } from '../withdrawal/models.ts';

/** How trade records of one type are shown. */
interface RecordType {
  /** The option of the type filter to which this type belongs. */
  filter: string;
  title: string;
  /** Additional text after the title in the list. */
  note?(record: TradeRecord): string;
  /** State of the payment, shown next to the title. */
  status?(record: TradeRecord): string | undefined;
  /** Title of the details, instead of the vehicle and the goods. */
  subject?: string;
  /** The rows of the details. By default, those of an order's income. */
  facts?: 'fees' | 'refund' | 'settlement';
  /** Opens the details if this type has its own page. */
  open?(route: Route, record: TradeRecord): Promise<unknown>;
}

const income: RecordType = {
  filter: '收入',
  title: '商品收入',
  note: ({ accountType }) => (accountType === 'CREDIT_ACCOUNT' ? '预支运费' : ''),
};

const withdrawalStates = new Map<unknown, string>([
  ['1', '提现中'],
  ['2', '提现成功'],
  ['3', '提现失败'],
]);

const withdrawal: RecordType = {
  filter: '提现',
  title: '提现',
  note: withdrawStatusLabel,
  status: ({ tradeStatus }) => withdrawalStates.get(tradeStatus),
  open: (route, { id, type }) => route.push('/payment_detail', { id, type }),
};

const settlement = { filter: '结算', title: '预支运费结算', facts: 'settlement' } as const;

const prepayment: RecordType = {
  filter: '预付款核销提现',
  title: '预付款核销提现',
  open: (route, { id, sourceId }) => route.push('/advance_payment_detail_view', { id: sourceId || id }),
};

/** Keyed by `businessType`. */
const recordTypes = new Map<string, RecordType>([
  ['PRODUCTION_MEANS_PAYMENT', income],
  ['MARKET_ORDER_WRITE_OFF', income],
  ['WITHDRAW_EXPENSE', withdrawal],
  ['CREDIT_ACCOUNT_OUT', { ...settlement, note: () => '应收款账户', subject: '应收款账户结算支出' }],
  ['FREIGHT_PAY_PAID_SETTLE', { ...settlement, note: () => '资金账户', subject: '资金账户结算收入' }],
  ['MARKET_ORDER_USER_REFUND', { filter: '订单退款', title: '订单退款', facts: 'refund' }],
  ['SUPPLIER_PREPAYMENT', prepayment],
]);

const all = '全部';

/** The options of the type filter. */
export const recordFilters = [all, ...new Set(Array.from(recordTypes.values(), ({ filter }) => filter))];

export const businessTypesOf = (chosen: string): string[] =>
  [...recordTypes].filter(([, { filter }]) => chosen === all || chosen === filter).map(([code]) => code);

/**
 * Fields that identify the type of a record. They are passed to the detail page, because the details don't
 * contain all of them.
 */
export interface RecordKind {
  businessType?: string;
  operateType?: string;
  paymentSource?: string;
}

/** Returns the type of a record. Goods of the supply chain are all shown in the same way. */
export function recordType({ businessType, paymentSource }: RecordKind): Partial<RecordType> {
  const type = recordTypes.get(businessType?.toUpperCase() ?? '') ?? {};
  if (paymentSource?.toUpperCase() !== 'SUPPLIER_ORDER') return type;
  return { facts: 'fees', ...type, title: '供应链商品收入', note: undefined, subject: undefined };
}

/** Returns the texts of a record in the list. */
export function describeRecord(record: TradeRecord) {
  const { title = '', note, status } = recordType(record);
  const added = note?.(record);
  return {
    label: added ? `${title}（${added}）` : title,
    status: status?.(record),
    isIncome: record.operateType.toUpperCase() === 'IN' || record.tradeStatus === 3,
  };
}

export function openDetails(route: Route, record: TradeRecord): Promise<unknown> {
  const { open } = recordType(record);
  if (open) return open(route, record);
  const { id, type, businessType, operateType, paymentSource } = record;
  return route.push('/payment_income_detail', { id, type, businessType, operateType, paymentSource });
}
