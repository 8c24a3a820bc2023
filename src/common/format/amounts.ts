/*
 * Numbers are written in four ways, each in its own places; a missing one counts as 0. Intl rounds them as
 * decimals: `toFixed` makes 1.00 of 1.005.
 */

function format(minimumFractionDigits: number, maximumFractionDigits: number) {
  const options = { minimumFractionDigits, maximumFractionDigits, useGrouping: false };
  // Made at its first use: a slow phone takes 30 ms for each.
  let formatter: Intl.NumberFormat | undefined;
  return (value: number | null | undefined): string => {
    formatter ??= new Intl.NumberFormat('en', options);
    return formatter.format(value ?? 0);
  };
}

/** 12 → "12.00" */
export const money = format(2, 2);

/** As it was sent: 12 → "12", 12.345 → "12.345" */
export const plain = format(0, 20);

/** 12 → "12", 12.345 → "12.35" */
export const trimmed = format(0, 2);

/** 12 → "12.0", 12.345 → "12.345" */
export const decimal = format(1, 20);

/** Adds in whole hundredths of a fen, so that 0.1 and 0.2 are 0.3. */
export const sumOf = (...amounts: (number | null | undefined)[]): number =>
  amounts.reduce<number>((sum, amount) => sum + Math.round((amount ?? 0) * 10_000), 0) / 10_000;
