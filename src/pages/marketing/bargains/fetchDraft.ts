import { NearbyRoute } from '#common/freightRoutes/models.ts';
import { fetchRoute, type Vicinity } from '#pages/home/api.ts';
import { fetchSiteBargainPrice } from './api.ts';
import { hasEnded, routeIdsOf } from './models.ts';

/** Fetches the current version of a special price for the form. Returns an error if it has ended. */
export async function fetchDraft(id: string | null, vicinity: Vicinity) {
  const response = await fetchSiteBargainPrice(id);
  if (!response?.ok) return response;
  const record = response.data;
  if (hasEnded(record)) return { ...response, ok: false as const, message: '该营销活动已结束' };
  const [routeId, ...others] = routeIdsOf(record);
  const isSingle = routeId && !others.length;
  const selectedRoute = isSingle ? await findRoute(routeId, record.routeName, vicinity) : null;
  return { ...response, data: { vicinity, record, skuId: record.goodsSkuId, selectedRoute } };
}

/** If the route no longer exists, returns one with only the known id and name. */
async function findRoute(routeId: string, fromToArea: string | null, vicinity: Vicinity) {
  const response = await fetchRoute(vicinity, routeId);
  return (response?.ok && response.data[0]) || NearbyRoute.read({ routeId, fromToArea });
}
