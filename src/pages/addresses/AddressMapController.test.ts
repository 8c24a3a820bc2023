import { expect, test, vi } from 'vitest';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import { AddressMapController } from './AddressMapController.ts';

const { searchPlaces, fetchRegionAt } = vi.hoisted(() => ({
  searchPlaces: vi.fn(async (_word: string, _city: string) => ({ ok: true, data: [{}] })),
  fetchRegionAt: vi.fn(),
}));
vi.mock('#common/map/places.ts', async (original) => ({
  ...(await original<object>()),
  searchPlaces,
  fetchRegionAt,
}));
vi.mock('#kv_component_library/permissions/ensurePermission.ts', () => ({
  ensureLocationPermission: async () => true,
  requestExactPosition: async () => {},
}));
vi.mock('#native/position.ts', () => ({
  locate: () => new Promise((resolve) => setTimeout(resolve, 5000, { lat: 34.26, lon: 108.94 })),
}));

test.each([
  { province: '陕西省', city: '西安市', searched: '西安市' },
  // Map services leave the city empty if there is none between the province and the district.
  { province: '上海市', city: '', searched: '上海市' },
])('searches in $searched as soon as the position is known', async ({ province, city, searched }) => {
  vi.useFakeTimers();
  fetchRegionAt.mockResolvedValue({ ok: true, data: { province, city } });
  const map = new AddressMapController(new Lifetime() as never);
  void map.begin();
  map.setWord('物流园');
  await vi.advanceTimersByTimeAsync(3000);
  expect(searchPlaces).toHaveBeenLastCalledWith('物流园', '北京市');
  await vi.advanceTimersByTimeAsync(3000);
  expect(searchPlaces).toHaveBeenLastCalledWith('物流园', searched);
});
