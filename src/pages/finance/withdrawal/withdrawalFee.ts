import { productOf, rounded, sumOf } from '#common/format/amounts.ts';
import type { WithdrawCommissionConfig } from './models.ts';

/** The fee of a withdrawal in yuan, as it is shown and sent. NaN if the terms can't be read. */
export interface WithdrawalFee {
  /** The fee without the free amount of the day. */
  total: number;
  payable: number;
  /** The amount that arrives on the card. */
  arrival: number;
}

/** Withdrawals are free while the withdrawable balance is below this amount, in yuan. */
export const minChargedBalance = 0.2;

/** Minimum fee in yuan. */
const minFee = 0.1;

/**
 * Computes the fee exactly as the service does, which checks it: each step is rounded, products to eight
 * decimals. Because of the final rounding, fee and arrival together can exceed the amount by 0.01.
 */
export function withdrawalFee(
  amount: number,
  withdrawable: number,
  terms: WithdrawCommissionConfig,
): WithdrawalFee {
  const { withdrawCommissionEnable: hasFees, withdrawCommissionRate } = terms;
  const freeAmount = terms.withdrawFreeAmount ?? 0;
  const isFree = hasFees === false || withdrawable < minChargedBalance || amount < 1 || amount <= freeAmount;
  if (isFree) return { total: 0, payable: 0, arrival: amount };

  // The rate is in thousandths.
  const rate = hasFees ? rounded(productOf(withdrawCommissionRate, 0.001), 8) : Number.NaN;
  const total = rounded(productOf(amount, rate), 8);
  const saved = rounded(productOf(freeAmount, rate), 8);
  const payable = Math.max(minFee, sumOf(total, -saved));
  // The fee is paid from the rest of the wallet or, if that isn't enough, from the amount itself.
  const isEnough = sumOf(amount, payable) <= withdrawable;
  return {
    total: rounded(Math.max(minFee, total)),
    payable: rounded(payable),
    arrival: rounded(isEnough ? amount : sumOf(amount, -payable)),
  };
}
