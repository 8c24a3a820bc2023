/*
 * Offers one button that opens the store rating sheet with the page's route.
 */
import { openStoreRatingSheet } from '#pages/orders/reviews/openStoreRatingSheet.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '评价';

/** Requires a login. */
export const samples: Samples = {
  店铺分: openStoreRatingSheet,
};
