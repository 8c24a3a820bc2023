import { allDecimals } from '#common/format/amounts.ts';

/** Formats the remaining time of an advertisement: "剩余7天00小时00分". The days are omitted if there are none. */
export function periodText(seconds: number): string {
  if (seconds <= 0) return '--';
  const days = Math.floor(seconds / 86_400);
  const [hours, minutes] = [Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60].map((part) =>
    String(part).padStart(2, '0'),
  );
  return `剩余${days ? `${days}天` : ''}${hours}小时${minutes}分`;
}

/** Converts metres, the unit of the services, to whole kilometres. */
export const kilometres = (metres: number | string): string =>
  `${allDecimals(Math.round(Number(metres) / 1000))}km`;
