import { allDecimals } from '#common/format/amounts.ts';

/** How long a release will run: "剩余7天00小时00分", below a day without the days. */
export function periodText(seconds: number): string {
  if (seconds <= 0) return '--';
  const days = Math.floor(seconds / 86_400);
  const [hours, minutes] = [Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60].map((part) =>
    String(part).padStart(2, '0'),
  );
  return `剩余${days ? `${days}天` : ''}${hours}小时${minutes}分`;
}

/** Metres, as the services write them, in whole kilometres. */
export const kilometres = (metres: number | string): string =>
  `${allDecimals(Math.round(Number(metres) / 1000))}km`;
