import { rounded } from '../amounts.ts';
import { timestamp } from '../timestamp.ts';

/**
 * Returns a site's prices of the last seven days, including today. Prices vary slightly, and differently for
 * each site.
 */
export const lastDays = (siteId: string, price: number) =>
  [6, 5, 4, 3, 2, 1, 0].map((daysAgo) => {
    const date = new Date();
    date.setDate(date.getDate() - daysAgo);
    const swing = daysAgo && Math.round(4 * Math.sin(Number(siteId.slice(-3)) + daysAgo / 2)) / 100;
    return { date: timestamp(date).slice(0, 10).replaceAll('-', '/'), price: rounded(price - swing) };
  });
