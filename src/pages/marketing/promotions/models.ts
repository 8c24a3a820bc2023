import { type Infer, id, integer, model, number, text } from '#common/models/model.ts';
import type { PromotionPeriod } from '../showPromotionPeriodPicker.tsx';

/** A discount on goods of the site for a while. */
export const PromotionPriceRecord = model('PromotionPriceRecord', {
  id,
  siteGoodsSkuId: id,
  siteGoodsSkuName: text,
  categoryCode: text,
  /** The listing price. */
  marketPrice: number,
  /** What drivers pay. */
  siteFinalPrice: number,
  sitePromotionDiscountAmount: number,
  /** "COMPLETE" when it has ended. */
  state: text,
  sitePromotionEndTime: text,
  /** Seconds. */
  remainingTime: integer,
});
export type PromotionPriceRecord = Infer<typeof PromotionPriceRecord>;

export const hasEnded = ({ state }: PromotionPriceRecord): boolean => state === 'COMPLETE';

export interface NewPromotion {
  siteGoodsSkuId: string;
  /** Yuan for each unit, as typed. */
  amount: string;
  period: PromotionPeriod;
}
