/** In ms. */
export const day = 86_400_000;

/** Formats a time like the platform: "2024-05-07 09:30:00". */
export function timestamp(date = new Date()): string {
  return date.toLocaleString('sv-SE');
}

/** Parses such a text and returns the time in ms, or NaN for any other text. */
export const timeOf = (text: unknown): number => new Date(String(text).replace(' ', 'T')).getTime();

/** Returns the time this number of days before `from`. */
export const daysAgo = (days: number, from = Date.now()): string => timestamp(new Date(from - days * day));

/** Returns the number of whole seconds until this time, or 0 if it is over or invalid. */
export const secondsTo = (time: unknown): number =>
  Math.max(0, Math.floor((timeOf(time) - Date.now()) / 1000)) || 0;
