/** The units of a date, each with a wheel of its own. */
export const dateUnits = ['年', '月', '日', '时', '分', '秒'] as const;
export type DateUnit = (typeof dateUnits)[number];

export interface DateBounds {
  min: Date;
  max: Date;
}

/** Returns the numbers of a date, one for each unit. */
export function dateParts(date: Date): number[] {
  return [
    date.getFullYear(),
    date.getMonth() + 1,
    date.getDate(),
    date.getHours(),
    date.getMinutes(),
    date.getSeconds(),
  ];
}

/**
 * Returns the valid numbers for each unit, given the larger units. For example, `max` limits the days only in
 * its own month.
 */
export function dateColumns(date: Date, { min, max }: DateBounds): number[][] {
  const first = dateParts(min);
  const last = dateParts(max);
  const lowest = [0, 1, 1, 0, 0, 0];
  const highest = [0, 12, monthLength(date), 23, 59, 59];
  let isFirst = true;
  let isLast = true;
  return dateParts(date).map((part, unit) => {
    const from = isFirst ? first[unit] : lowest[unit];
    const to = isLast ? last[unit] : highest[unit];
    isFirst &&= part === from;
    isLast &&= part === to;
    return range(from ?? 0, to ?? 0);
  });
}

/**
 * Returns the date with these numbers. 31 June becomes 30 June, and a date outside the bounds becomes the
 * nearest allowed one.
 */
export function dateOfParts(parts: readonly number[], bounds: DateBounds): Date {
  const [year = 0, month = 1, day = 1, ...time] = parts;
  const lastDay = monthLength(new Date(year, month - 1));
  return clampDate(new Date(year, month - 1, Math.min(day, lastDay), ...time), bounds);
}

export function clampDate(date: Date, { min, max }: DateBounds): Date {
  if (date > max) return max;
  return date < min ? min : date;
}

export function addDays(date: Date, days: number): Date {
  const other = new Date(date);
  other.setDate(other.getDate() + days);
  return other;
}

/** Midnight at the start of this day. */
export function startOfDay(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate());
}

const monthLength = (date: Date) => new Date(date.getFullYear(), date.getMonth() + 1, 0).getDate();

const range = (from: number, to: number) =>
  Array.from({ length: Math.max(0, to - from + 1) }, (_, i) => from + i);
