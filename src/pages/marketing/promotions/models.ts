import { type Infer, id, integer, model, number, text } from '#common/models/model.ts';
import type { PromotionPeriod } from '../showPromotionPeriodPicker.tsx';

/** A discount on goods of the site for a limited time. */
export const PromotionPriceRecord = model('PromotionPriceRecord', {
  id,
  siteGoodsSkuId: id,
  siteGoodsSkuName: text,
  categoryCode: text,
  /** The listing price. */
  marketPrice: number,
  /** The price that drivers pay. */
  siteFinalPrice: number,
  sitePromotionDiscountAmount: number,
  /** "COMPLETE" if it has ended. */
  state: text,
  sitePromotionEndTime: text,
  /** In seconds. */
  remainingTime: integer,
});
export type PromotionPriceRecord = Infer<typeof PromotionPriceRecord>;

export const hasEnded = ({ state }: PromotionPriceRecord): boolean => state === 'COMPLETE';

export interface NewPromotion {
  siteGoodsSkuId: string;
  /** The discount per unit in yuan, as typed by the user. */
  amount: string;
  period: PromotionPeriod;
}
