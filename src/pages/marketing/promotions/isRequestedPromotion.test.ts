import { expect, test } from 'vitest';
import { isRequestedPromotion } from './isRequestedPromotion.ts';
import { PromotionPriceRecord } from './models.ts';

const day = 86_400;
const running = PromotionPriceRecord.read({
  siteGoodsSkuId: '1',
  sitePromotionDiscountAmount: 0.2,
  state: 'EFFECTIVE',
  sitePromotionEndTime: '2026-05-31 20:00:00',
  remainingTime: String(30 * day - 20),
});
const requested = { siteGoodsSkuId: '1', amount: '0.20', period: { days: 30 } };
const today = { endDate: new Date('2026-05-01T23:59:59') };

test.each([
  ['it exists', running, requested, true],
  [
    'it exists and ends tonight',
    { ...running, sitePromotionEndTime: '2026-05-01 23:59:59' },
    { ...requested, period: today },
    true,
  ],
  ['it is for other goods', running, { ...requested, siteGoodsSkuId: '2' }, false],
  ['the discount is different', running, { ...requested, amount: '0.02' }, false],
  ['an older one ends a day sooner', { ...running, remainingTime: 29 * day }, requested, false],
  ['the requested one ends tonight', running, { ...requested, period: today }, false],
  ['it has ended', { ...running, state: 'COMPLETE' }, requested, false],
])('checks whether the service has created a discount: %s', (_, record, promotion, isDone) => {
  expect(isRequestedPromotion(record, promotion)).toBe(isDone);
});
