import { openStoreRatingSheet } from '#pages/orders/reviews/openStoreRatingSheet.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '评价';

/** Sign in first. */
export const samples: Samples = {
  店铺分: openStoreRatingSheet,
};
