import { productOf, rounded, sumOf } from '#common/format/amounts.ts';
import type { WithdrawCommissionConfig } from './models.ts';

/** What a withdrawal costs, in yuan as it is shown and sent; NaN where the terms can't be read. */
export interface WithdrawalFee {
  /** Before the free amount of the day counts. */
  total: number;
  payable: number;
  /** What reaches the card. */
  arrival: number;
}

/** Yuan that can be withdrawn, from which on that costs something. */
export const minChargedBalance = 0.2;

/** Smaller fees are raised to it. */
const minFee = 0.1;

/**
 * The service checks the fee by the same rule, so each step is rounded as there, products to eight places. Rounded
 * at last, fee and arrival can together be 0.01 more than the amount.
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
  // What is left in the wallet pays the fee; if that isn't enough, the amount does.
  const isEnough = sumOf(amount, payable) <= withdrawable;
  return {
    total: rounded(Math.max(minFee, total)),
    payable: rounded(payable),
    arrival: rounded(isEnough ? amount : sumOf(amount, -payable)),
  };
}
