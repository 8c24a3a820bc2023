import { id, model, number, type Of, text } from '#common/models/model.ts';
import { textPreference } from '#common/preferences.ts';

export const DigitalAccountSummary = model('DigitalAccountSummary', { id });
export type DigitalAccountSummary = Of<typeof DigitalAccountSummary>;

/** A site's wallet, or what it is owed of freight that it has paid in advance. */
export const DigitalAccountBalance = model('DigitalAccountBalance', {
  id,
  balance: number,
  withdrawableBalance: number,
  walletOutcome: number,
});
export type DigitalAccountBalance = Of<typeof DigitalAccountBalance>;

/** Money that a site has paid to the platform; an answer holds either the prepayment or the deposit. */
export const DepositPrepayBalance = model('DepositPrepayBalance', {
  prepayTotalAmount: number,
  prepayBalanceAmount: number,
  depositTotalAmount: number,
});
export type DepositPrepayBalance = Of<typeof DepositPrepayBalance>;

export const digitalAccountId = textPreference('digitalAccountId', 'login');

/** What the platform lets the site's enterprise do: "1" is yes. */
export const OrgConfigs = model('OrgConfigs', {
  supplier_allow_view_goods_prices: text,
  supplier_allow_self_set_discount: text,
});
export type OrgConfigs = Of<typeof OrgConfigs>;
