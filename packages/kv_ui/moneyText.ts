import { Big } from 'big.js';

/**
 * Formats an amount of money with two decimals and thousands separators: "1,234.50". Returns "--" if the
 * amount is unknown (NaN).
 */
export const moneyText = (amount: number): string =>
  Number.isFinite(amount)
    ? new Big(amount)
        .round(2)
        .toFixed(2)
        .replace(/\B(?=(\d{3})+\.)/g, ',')
    : '--';
