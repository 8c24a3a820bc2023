import { anything, flag, type Infer, id, model, number, text, textOrEmpty } from '#common/models/model.ts';
import { textPreference } from '#common/preferences.ts';

export const DigitalAccountSummary = model('DigitalAccountSummary', { id });
export type DigitalAccountSummary = Infer<typeof DigitalAccountSummary>;

/** Balance of a site's wallet, or of its credit account: freight that the site has paid in advance and gets back. */
export const DigitalAccountBalance = model('DigitalAccountBalance', {
  id,
  balance: number,
  withdrawableBalance: number,
  walletIncome: number,
  walletOutcome: number,
});
export type DigitalAccountBalance = Infer<typeof DigitalAccountBalance>;

/** Money that a site has paid to the platform. A response contains either the prepayment or the deposit. */
export const DepositPrepayBalance = model('DepositPrepayBalance', {
  prepayTotalAmount: number,
  prepayBalanceAmount: number,
  depositTotalAmount: number,
});
export type DepositPrepayBalance = Infer<typeof DepositPrepayBalance>;

export const digitalAccountId = textPreference('digitalAccountId', 'login');

/** Permissions that the platform has given to the site's company. "1" means yes. */
export const OrgConfigs = model('OrgConfigs', {
  supplier_allow_view_goods_prices: text,
  supplier_allow_self_set_discount: text,
});
export type OrgConfigs = Infer<typeof OrgConfigs>;

/** A payment or receipt of the site. The fields used to fetch its details are never missing. */
export const TradeRecord = model('TradeRecord', {
  id: textOrEmpty,
  type: textOrEmpty,
  accountType: text,
  businessType: textOrEmpty,
  operateType: textOrEmpty,
  paymentSource: textOrEmpty,
  /** Id of the related record, such as an advance payment. */
  sourceId: text,
  tradeAmount: number,
  createTime: text,
  /** "1" = in progress, "2" = succeeded, "3" = failed. */
  withdrawStatus: text,
  /** The status of any record, with the same values. But the number 3 marks an income. */
  tradeStatus: anything,
});
export type TradeRecord = Infer<typeof TradeRecord>;

export const TradeRecordTotals = model('TradeRecordTotals', { incomeAmount: number, outgoAmount: number });
export type TradeRecordTotals = Infer<typeof TradeRecordTotals>;

/** Details of a trade record. Which fields are set depends on its type. */
export const TradeRecordDetail = model('TradeRecordDetail', {
  operateType: text,
  tradeAmount: number,
  tradeNumber: text,
  createTime: text,
  /** When a withdrawal arrived or failed. */
  updateTime: text,
  bankName: textOrEmpty,
  accNum: textOrEmpty,
  withdrawStatus: text,
  actualWithdrawAmount: number,
  withdrawCommission: number,
  /** Whether there is a fee. */
  withdrawCommissionFlag: flag,
  orderCode: text,
  truckNumber: text,
  siteGoodsSkuName: text,
  goodsNum: number,
  goodsUnit: text,
  /** Code of the energy kind. Determines the unit if `goodsUnit` is missing. */
  categoryCode: text,
  refundAmount: number,
  paymentToSiteTotalAmount: number,
  /** "site" if the site has paid freight in advance. The next field is that part of the amount. */
  advanceType: text,
  waybillPledgeToSiteAmount: number,
  platformAllowanceToSiteAmount: number,
  /** Fees that the site earns by handing out goods of the platform's supply chain. */
  siteProfit: number,
  siteLaborPrice: number,
});
export type TradeRecordDetail = Infer<typeof TradeRecordDetail>;
