import { timestamp } from '../timestamp.ts';

const day = 86_400_000;

/** The time so many days before another one, or before now. */
export const daysAgo = (days: number, from = Date.now()): string => timestamp(new Date(from - days * day));
