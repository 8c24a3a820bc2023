import { Big } from 'big.js';

/** An amount of money as users read it, its thousands apart: "1,234.50"; "--" while it isn't known. */
export const moneyText = (amount: number): string =>
  Number.isFinite(amount)
    ? new Big(amount)
        .round(2)
        .toFixed(2)
        .replace(/\B(?=(\d{3})+\.)/g, ',')
    : '--';
