/*
 * Fetches the goods before any sheet opens, then maps the chosen position back to its record, so
 * products with equal or missing names still stay distinct.
 */
import { accepted } from '#common/request/accepted.ts';
import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { askFirst } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showToast } from '#kv_component_library/overlays/toast.tsx';
import { fetchSiteGoodsSkus } from './api.ts';
import type { SiteGoodsSku } from './models.ts';

/** Lets the user choose something that the site sells. */
export async function openSiteGoodsPicker(route: Route): Promise<SiteGoodsSku | undefined> {
  const answer = await askFirst(route, fetchSiteGoodsSkus);
  if (!accepted(answer, '获取商品失败')) return undefined;
  const goods = answer.data;
  if (!goods.length) {
    showToast('站点暂无商品');
    return undefined;
  }
  const place = await showActionSheet(
    route,
    goods.map(({ siteGoodsSkuName }) => siteGoodsSkuName ?? ''),
  );
  // Compares with undefined because position 0, the first product, is a valid choice that a
  // truthiness test would drop.
  return place === undefined ? undefined : goods[place];
}
