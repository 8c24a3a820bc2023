import { type Codec, flag, type Infer, model, number, text, textOrEmpty } from '#common/models/model.ts';
import type { TradeRecord } from '../models.ts';

/** The data of a site's wallet that withdrawals need. */
export const WalletAccount = model('WalletAccount', {
  accountType: textOrEmpty,
  balance: number,
  withdrawableBalance: number,
  walletIncome: number,
  /** Whether a withdrawal may arrive in several parts. */
  multiChannelFlag: flag,
});
export type WalletAccount = Infer<typeof WalletAccount>;

/** In thousandths of the amount. A rate above 100 % is invalid. */
const rate: Codec<number> = {
  unreadable: Number.NaN,
  read(value) {
    const thousandths = number.read(value) ?? 0;
    if (thousandths > 1000) throw new TypeError(`a rate was expected, not ${thousandths}`);
    return thousandths;
  },
};

/** Null if the value can't be read. With false, the withdrawal would be free. */
const hasFees: Codec<boolean | null> = { unreadable: null, read: (value) => flag.read(value) ?? false };

/** The terms for the platform's fee. */
export const WithdrawCommissionConfig = model('WithdrawCommissionConfig', {
  withdrawCommissionEnable: hasFees,
  withdrawCommissionRate: rate,
  /** The amount that is still free of charge today, in yuan. */
  withdrawFreeAmount: number,
});
export type WithdrawCommissionConfig = Infer<typeof WithdrawCommissionConfig>;

/** The service's response to a new withdrawal. The first two fields identify its record. */
export const WithdrawalRecord = model('WithdrawalRecord', {
  digitalAccountDetailId: textOrEmpty,
  type: textOrEmpty,
  tradeNumber: text,
  withdrawTime: text,
  /** The fee in yuan. */
  withdrawCommission: number,
});
export type WithdrawalRecord = Infer<typeof WithdrawalRecord>;

export const WithdrawStatus = { processing: '1', succeeded: '2', failed: '3' } as const;

const withdrawStatusLabels = new Map<string | null, string>([
  [WithdrawStatus.processing, '处理中'],
  [WithdrawStatus.succeeded, '成功'],
  [WithdrawStatus.failed, '失败'],
]);

/** Returns the text for the state of a withdrawal, or "" if the service doesn't send one. */
export const withdrawStatusLabel = ({ withdrawStatus }: TradeRecord): string =>
  withdrawStatusLabels.get(withdrawStatus) ?? '';
