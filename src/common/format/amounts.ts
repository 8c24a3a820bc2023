import { Big } from 'big.js';

/*
 * There are four formats for numbers, each used in certain places. A missing number counts as 0, an
 * unreadable one (NaN) becomes "--". Rounding is decimal, because `toFixed` would turn 1.005 into 1.00. Intl
 * would round correctly, too, but needs 30 ms for its first number on a slow phone.
 */

const format =
  (minPlaces: number, maxPlaces: number) =>
  (value: Amount): string => {
    if (isUnknown(value)) return '--';
    const number = new Big(value ?? 0).round(maxPlaces);
    const places = number.toFixed().split('.')[1]?.length ?? 0;
    return number.toFixed(Math.max(places, minPlaces));
  };

/** 12 → "12.00". For amounts of money that users read, `moneyText` adds thousands separators. */
export const twoDecimals = format(2, 2);

/** Keeps all decimals: 12 → "12", 12.345 → "12.345" */
export const allDecimals = format(0, 20);

/** 12 → "12", 12.345 → "12.35" */
export const upToTwoDecimals = format(0, 2);

/** 12 → "12.0", 12.345 → "12.345" */
export const atLeastOneDecimal = format(1, 20);

type Amount = number | null | undefined;

/*
 * The following functions calculate with decimal numbers, because 0.1 + 0.2 is more than 0.3 in binary. A
 * missing amount counts as 0.
 */

/** Whether an amount is NaN or infinite. A product can become infinite. */
const isUnknown = (...amounts: readonly Amount[]): boolean =>
  amounts.some((amount) => !Number.isFinite(amount ?? 0));

export const sumOf = (...amounts: readonly Amount[]): number =>
  isUnknown(...amounts)
    ? Number.NaN
    : amounts.reduce<Big>((sum, amount) => sum.plus(amount ?? 0), new Big(0)).toNumber();

export const productOf = (amount: Amount, factor: Amount): number =>
  isUnknown(amount, factor) ? Number.NaN : new Big(amount ?? 0).times(factor ?? 0).toNumber();

/** Rounds half away from zero: 1.005 → 1.01, -1.005 → -1.01 */
export const rounded = (amount: Amount, places = 2): number =>
  isUnknown(amount) ? Number.NaN : new Big(amount ?? 0).round(places).toNumber();
