import { dateTimeText, parseDateTime } from '#kv_component_library/dateTime.ts';
import type { PromotionPeriod } from '../showPromotionPeriodPicker.tsx';
import { hasEnded, type NewPromotion, type PromotionPriceRecord } from './models.ts';

/** In seconds. The app checks the outcome of a save for at most this time. */
const tolerance = 600;

/** Whether this is the promotion that the user has just requested. */
export function isRequestedPromotion(
  record: PromotionPriceRecord,
  { siteGoodsSkuId, amount, period }: NewPromotion,
): boolean {
  return (
    !hasEnded(record) &&
    record.siteGoodsSkuId === siteGoodsSkuId &&
    record.sitePromotionDiscountAmount === Number(amount) &&
    lastsFor(record, period)
  );
}

/** Compares the periods without using the phone's clock, which may be wrong. */
const lastsFor = (record: PromotionPriceRecord, { days, endDate }: PromotionPeriod): boolean =>
  endDate
    ? dateTimeText(parseDateTime(record.sitePromotionEndTime)) === dateTimeText(endDate)
    : Math.abs((record.remainingTime ?? 0) - days * 86_400) < tolerance;
