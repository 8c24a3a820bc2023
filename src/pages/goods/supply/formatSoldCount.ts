/** 56 → "56", 356 → "300+", 35600 → "3万+" */
export function formatSoldCount(count: number): string {
  if (count < 100) return String(count);
  if (count < 1000) return `${Math.floor(count / 100)}00+`;
  if (count < 10_000) return `${Math.floor(count / 1000)}000+`;
  if (count < 100_000_000) return `${Math.floor(count / 10_000)}万+`;
  return `${Math.round(count / 100_000_000)}亿+`;
}
