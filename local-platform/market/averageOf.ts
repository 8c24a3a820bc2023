import { sumOf } from '../orders/orderStatistics.ts';

/** Of prices, to the fen; null when there are none. */
export const averageOf = <Key extends string>(sites: readonly Record<Key, number>[], key: Key) =>
  sites.length ? Math.round((sumOf(sites, key) * 100) / sites.length) / 100 : null;
