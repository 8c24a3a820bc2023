/*
 * Offers one button that opens the goods picker with the page's route.
 */
import { openSiteGoodsPicker } from '#pages/goods/openSiteGoodsPicker.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '商品';

/** Requires a login. */
export const samples: Samples = {
  站点商品: openSiteGoodsPicker,
};
