/** In thousandths of the amount. */
export const commissionRate = 6;
/** The amount in yuan that each owner can withdraw per day without a fee. */
export const freeAmount = 500;

/** Returns the fee for the first withdrawal of a day. */
export const commissionOf = (amount: number): number =>
  amount > freeAmount ? Math.max(0.1, Math.round(((amount - freeAmount) * commissionRate) / 10) / 100) : 0;
