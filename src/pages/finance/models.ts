import { anything, flag, type Infer, id, model, number, text, textOrEmpty } from '#common/models/model.ts';
import { textPreference } from '#common/preferences.ts';

export const DigitalAccountSummary = model('DigitalAccountSummary', { id });
export type DigitalAccountSummary = Infer<typeof DigitalAccountSummary>;

/** A site's wallet, or what it is owed of freight that it has paid in advance. */
export const DigitalAccountBalance = model('DigitalAccountBalance', {
  id,
  balance: number,
  withdrawableBalance: number,
  walletIncome: number,
  walletOutcome: number,
});
export type DigitalAccountBalance = Infer<typeof DigitalAccountBalance>;

/** Money that a site has paid to the platform; an answer holds either the prepayment or the deposit. */
export const DepositPrepayBalance = model('DepositPrepayBalance', {
  prepayTotalAmount: number,
  prepayBalanceAmount: number,
  depositTotalAmount: number,
});
export type DepositPrepayBalance = Infer<typeof DepositPrepayBalance>;

export const digitalAccountId = textPreference('digitalAccountId', 'login');

/** What the platform lets the site's enterprise do: "1" is yes. */
export const OrgConfigs = model('OrgConfigs', {
  supplier_allow_view_goods_prices: text,
  supplier_allow_self_set_discount: text,
});
export type OrgConfigs = Infer<typeof OrgConfigs>;

/** One movement of the site's money. The texts that its details are asked by are never missing. */
export const TradeRecord = model('TradeRecord', {
  id: textOrEmpty,
  type: textOrEmpty,
  accountType: text,
  businessType: textOrEmpty,
  operateType: textOrEmpty,
  paymentSource: textOrEmpty,
  /** What the money has moved for, such as an advance payment. */
  sourceId: text,
  tradeAmount: number,
  createTime: text,
  /** "1" in progress, "2" succeeded, "3" failed. */
  withdrawStatus: text,
  /** The same of any record; but the number 3 marks money that has come in. */
  tradeStatus: anything,
});
export type TradeRecord = Infer<typeof TradeRecord>;

export const TradeRecordTotals = model('TradeRecordTotals', { incomeAmount: number, outgoAmount: number });
export type TradeRecordTotals = Infer<typeof TradeRecordTotals>;

/** Which of these there are depends on what the money has moved for. */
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
  /** There is a fee. */
  withdrawCommissionFlag: flag,
  orderCode: text,
  truckNumber: text,
  siteGoodsSkuName: text,
  goodsNum: number,
  goodsUnit: text,
  /** Of energy, which tells the unit where that is missing. */
  categoryCode: text,
  refundAmount: number,
  paymentToSiteTotalAmount: number,
  /** "site": it has advanced freight, so much of the amount. */
  advanceType: text,
  waybillPledgeToSiteAmount: number,
  platformAllowanceToSiteAmount: number,
  /** Fees for handing out supply-chain goods. */
  siteProfit: number,
  siteLaborPrice: number,
});
export type TradeRecordDetail = Infer<typeof TradeRecordDetail>;
