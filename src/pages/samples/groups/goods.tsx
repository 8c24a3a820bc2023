import { openSiteGoodsPicker } from '#pages/goods/openSiteGoodsPicker.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '商品';

/** Sign in first. */
export const samples: Samples = {
  站点商品: openSiteGoodsPicker,
};
