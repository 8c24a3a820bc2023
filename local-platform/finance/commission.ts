/** In thousandths of the amount. */
export const commissionRate = 6;
/** What each owner can withdraw a day without a fee, in yuan. */
export const freeAmount = 500;

/** What the first withdrawal of a day costs. */
export const commissionOf = (amount: number): number =>
  amount > freeAmount ? Math.max(0.1, Math.round(((amount - freeAmount) * commissionRate) / 10) / 100) : 0;
