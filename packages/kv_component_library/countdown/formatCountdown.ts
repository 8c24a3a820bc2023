/** Formats seconds as "05:07:09", or "2天03:00:00" from one day on. */
export function formatCountdown(seconds: number): string {
  const days = Math.floor(seconds / 86_400);
  const time = [Math.floor(seconds / 3600) % 24, Math.floor(seconds / 60) % 60, seconds % 60];
  const text = time.map((part) => String(part).padStart(2, '0')).join(':');
  return days > 0 ? `${days}天${text}` : text;
}
