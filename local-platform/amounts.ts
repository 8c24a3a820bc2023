/** Rounds to two decimals, to remove the errors of floating-point numbers. */
export const rounded = (amount: number): number => Math.round(amount * 100) / 100;

/** Adds the values in hundredths, because whole numbers can be added without errors. */
export const sumOf = <Key extends string>(records: readonly Record<Key, number>[], key: Key): number =>
  records.reduce((total, record) => total + Math.round(record[key] * 100), 0) / 100;

/** Returns null if there are no records. */
export const averageOf = <Key extends string>(records: readonly Record<Key, number>[], key: Key) =>
  records.length ? rounded(sumOf(records, key) / records.length) : null;
