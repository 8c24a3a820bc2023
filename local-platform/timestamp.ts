/** In ms. */
export const day = 86_400_000;

/** A time as the platform writes it: "2024-05-07 09:30:00". */
export function timestamp(date = new Date()): string {
  return date.toLocaleString('sv-SE');
}

/** The time that such a text names, in ms; NaN for any other text. */
export const timeOf = (text: unknown): number => new Date(String(text).replace(' ', 'T')).getTime();

/** The time so many days before another one, or before now. */
export const daysAgo = (days: number, from = Date.now()): string => timestamp(new Date(from - days * day));

/** Whole seconds until then; 0 when that is over or no time. */
export const secondsTo = (time: unknown): number =>
  Math.max(0, Math.floor((timeOf(time) - Date.now()) / 1000)) || 0;
