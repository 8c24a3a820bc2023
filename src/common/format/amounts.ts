import { Big } from 'big.js';

/*
 * Numbers are written in four ways, each in its own places; a missing one counts as 0, an unreadable one (NaN)
 * is "--". They are rounded as decimals: binary `toFixed` makes 1.00 of 1.005. Intl would do so too, but a slow
 * phone takes 30 ms before it writes its first number.
 */

const format =
  (minPlaces: number, maxPlaces: number) =>
  (value: Amount): string => {
    if (isUnknown(value)) return '--';
    const number = new Big(value ?? 0).round(maxPlaces);
    const places = number.toFixed().split('.')[1]?.length ?? 0;
    return number.toFixed(Math.max(places, minPlaces));
  };

/** 12 → "12.00"; for sums that users read, `moneyText` sets the thousands apart. */
export const twoDecimals = format(2, 2);

/** As it was sent: 12 → "12", 12.345 → "12.345" */
export const allDecimals = format(0, 20);

/** 12 → "12", 12.345 → "12.35" */
export const upToTwoDecimals = format(0, 2);

/** 12 → "12.0", 12.345 → "12.345" */
export const atLeastOneDecimal = format(1, 20);

type Amount = number | null | undefined;

/* Computed as decimals: in binary, 0.1 and 0.2 are more than 0.3. Here too a missing amount counts as 0. */

/** A product can be beyond all numbers. */
const isUnknown = (...amounts: readonly Amount[]): boolean =>
  amounts.some((amount) => !Number.isFinite(amount ?? 0));

export const sumOf = (...amounts: readonly Amount[]): number =>
  isUnknown(...amounts)
    ? Number.NaN
    : amounts.reduce<Big>((sum, amount) => sum.plus(amount ?? 0), new Big(0)).toNumber();

export const productOf = (amount: Amount, factor: Amount): number =>
  isUnknown(amount, factor) ? Number.NaN : new Big(amount ?? 0).times(factor ?? 0).toNumber();

/** Half goes away from zero: 1.005 → 1.01, -1.005 → -1.01 */
export const rounded = (amount: Amount, places = 2): number =>
  isUnknown(amount) ? Number.NaN : new Big(amount ?? 0).round(places).toNumber();
