/** To two digits: floats add others, which neither money nor litres have. */
export const rounded = (amount: number): number => Math.round(amount * 100) / 100;

/** In hundredths, which add up exactly. */
export const sumOf = <Key extends string>(records: readonly Record<Key, number>[], key: Key): number =>
  records.reduce((total, record) => total + Math.round(record[key] * 100), 0) / 100;

/** Null when there are none. */
export const averageOf = <Key extends string>(records: readonly Record<Key, number>[], key: Key) =>
  records.length ? rounded(sumOf(records, key) / records.length) : null;
