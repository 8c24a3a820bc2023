/**
 * Formats a date in local time. The pattern looks like "yyyy-MM-dd HH:mm:ss" or "M月d日 HH:mm". Returns "" if
 * there is no date.
 */
export function formatDateTime(date: Date | null | undefined, pattern: string): string {
  if (!date) return '';
  const parts: Record<string, number> = {
    y: date.getFullYear(),
    M: date.getMonth() + 1,
    d: date.getDate(),
    H: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    S: date.getMilliseconds(),
  };
  return pattern.replace(/yyyy|yy|MM?|dd?|HH?|mm?|ss?|SSS|S/g, (token) => {
    const text = String(parts[token.charAt(0)]).padStart(token.length, '0');
    return token === 'yy' ? text.slice(-2) : text;
  });
}

/** "2024-03-05" */
export const dayText = (date: Date | null | undefined): string => formatDateTime(date, 'yyyy-MM-dd');

/** "2024-03-05 08:07:09" */
export const dateTimeText = (date: Date | null | undefined): string =>
  formatDateTime(date, 'yyyy-MM-dd HH:mm:ss');

/**
 * Parses "yyyy-MM-dd", optionally followed by a space or "T" and the time. Returns null for anything else.
 * Text without a time zone is local time. `new Date(text)` isn't used because it reads a date without time as
 * UTC, and fails on iOS if there is a space.
 */
export function parseDateTime(text: string | null | undefined): Date | null {
  const match = /^(\d{4}-\d\d-\d\d)(?:[ T](\d\d:\d\d(?::\d\d(?:\.\d+)?)?(?:Z|[+-]\d\d:\d\d)?))?$/.exec(
    text ?? '',
  );
  const date = new Date(match ? `${match[1]}T${match[2] ?? '00:00'}` : Number.NaN);
  return Number.isNaN(date.getTime()) ? null : date;
}
