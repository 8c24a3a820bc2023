import { expect, test } from 'vitest';
import { createPlatform } from '../createPlatform.ts';

test('shows a newly approved site on its own map and on others', async () => {
  const platform = createPlatform();
  const fetchJson = async (path: string, body?: object, token?: string) => {
    const response = await platform.request(`/platform${path}`, {
      method: body ? 'POST' : 'GET',
      headers: { Authorization: `Bearer ${token}` },
      body: JSON.stringify(body),
    });
    return response.status === 204 ? null : (await response.json()).data;
  };
  /** Returns the sites on an owner's map, the owner's site first. */
  const mapOf = async (accountName: string) => {
    const login = { loginType: 2, accountName, password: 'Vesmo1234' };
    const { token, bizAccountId } = await fetchJson('/bff/gas-station-bff/api/login', login);
    const {
      id: siteId,
      siteLat: lat,
      siteLon: lon,
    } = await fetchJson(`/mall/site/api/sites/user/${bizAccountId}`, undefined, token);
    const place = { siteId, lat, lon, radius: 50_000 };
    const found = await fetchJson('/bff/gas-station-bff/api/market/map/site-goods-info', place, token);
    return found.peripheralSiteRspDTOList;
  };

  await fetchJson('/control/applications', { phone: '13800000004', approved: true });
  const newcomer = { siteName: '东城大道服务站', price: 6.86 };
  expect((await mapOf('13800000004'))[0]).toMatchObject({ ...newcomer, distance: 0 });
  const [own, ...around] = await mapOf('13800000001');
  expect(own.siteName).toBe('高新路综合能源站');
  expect(around).toContainEqual(expect.objectContaining(newcomer));
});
