import type { PromotionPeriod } from '../showPromotionPeriodPicker.tsx';
import { hasEnded, type NewPromotion, type PromotionPriceRecord } from './models.ts';

/** Seconds: the answer to a save is looked for that long, and clocks differ a little. */
const tolerance = 600;

/** Whether this is the running promotion that the user has just asked for. */
export function isAsWanted(
  record: PromotionPriceRecord,
  { siteGoodsSkuId, amount, period }: NewPromotion,
): boolean {
  return (
    !hasEnded(record) &&
    record.siteGoodsSkuId === siteGoodsSkuId &&
    record.sitePromotionDiscountAmount === Number(amount) &&
    Math.abs((record.remainingTime ?? 0) - secondsOf(period)) < tolerance
  );
}

const secondsOf = ({ days, endDate }: PromotionPeriod): number =>
  endDate ? (endDate.getTime() - Date.now()) / 1000 : days * 86_400;
