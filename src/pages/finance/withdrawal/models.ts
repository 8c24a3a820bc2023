import { type Codec, flag, type Infer, model, number, text, textOrEmpty } from '#common/models/model.ts';
import type { TradeRecord } from '../models.ts';

/** A site's wallet as its withdrawals need it. */
export const WalletAccount = model('WalletAccount', {
  accountType: textOrEmpty,
  balance: number,
  withdrawableBalance: number,
  walletIncome: number,
  /** A withdrawal may arrive in several parts. */
  multiChannelFlag: flag,
});
export type WalletAccount = Infer<typeof WalletAccount>;

/** In thousandths of the amount; nobody takes more than all of it. */
const rate: Codec<number> = {
  unreadable: Number.NaN,
  read(value) {
    const thousandths = number.read(value) ?? 0;
    if (thousandths > 1000) throw new TypeError(`a rate was expected, not ${thousandths}`);
    return thousandths;
  },
};

/** Null when it can't be read: without fees it would be for free. */
const hasFees: Codec<boolean | null> = { unreadable: null, read: (value) => flag.read(value) ?? false };

/** What the platform takes for withdrawals. */
export const WithdrawCommissionConfig = model('WithdrawCommissionConfig', {
  withdrawCommissionEnable: hasFees,
  withdrawCommissionRate: rate,
  /** In yuan, what is left of it today. */
  withdrawFreeAmount: number,
});
export type WithdrawCommissionConfig = Infer<typeof WithdrawCommissionConfig>;

/** What the service tells of a withdrawal just made. Its first two find the record of it. */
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

/** How far a withdrawal is; "" when the service doesn't say. */
export const withdrawStatusLabel = ({ withdrawStatus }: TradeRecord): string =>
  withdrawStatusLabels.get(withdrawStatus) ?? '';
