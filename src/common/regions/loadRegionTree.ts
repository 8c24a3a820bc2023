import { listOf, model } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { getRequest } from '#common/request/request.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showErrorToast } from '#kv_component_library/overlays/toast.tsx';
import { ProvinceRegion, type Region, toRegions } from './regions.ts';

/** A copy of the last response, used without a network. */
const copy = modelPreference(
  'provinceData',
  'phone',
  model('RegionCopy', { provinces: listOf(ProvinceRegion) }),
);

let tree: Promise<Region[]> | undefined;

/**
 * Returns all provinces with their cities and districts. They are requested only once while the app runs. If
 * loading failed, shows an error and returns an empty list. The next call tries again.
 */
export function loadRegionTree(): Promise<readonly Region[]> {
  tree ??= requestTree();
  return tree;
}

async function requestTree(): Promise<Region[]> {
  const response = await getRequest('/transport/api/position-dices', {
    data: listOf(ProvinceRegion),
  });
  const stored = copy.read()?.provinces ?? [];
  if (response?.ok && response.data.length) {
    const provinces = response.data;
    if (JSON.stringify(provinces) !== JSON.stringify(stored)) void copy.save({ provinces });
    return toRegions(provinces);
  }
  tree = undefined;
  if (!response) return toRegions(stored);
  showErrorToast((!response.ok && response.message) || '获取行政区划信息失败');
  return [];
}

/**
 * Shows the loading box while the regions load. Returns an empty list also if the user has left the page
 * meanwhile.
 */
export const waitForRegionTree = async (route: Route): Promise<readonly Region[]> =>
  (await fetchWithLoading(route, loadRegionTree, '数据加载中，请稍后')) ?? [];
