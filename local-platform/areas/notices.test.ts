import { expect, test } from 'vitest';
import { createPlatform } from '../createPlatform.ts';

test("notifies a site's people of orders, and of write-offs by others", async () => {
  const platform = createPlatform();
  const fetchJson = async (method: string, path: string, token?: string, body?: object) => {
    const headers = { Authorization: `Bearer ${token}` };
    const response = await platform.request(`/platform${path}`, {
      method,
      headers,
      body: JSON.stringify(body),
    });
    return response.status === 204 ? null : (await response.json()).data;
  };
  const signIn = (accountName: string) => {
    const login = { loginType: 2, accountName, password: 'Vesmo1234' };
    return fetchJson('POST', '/bff/gas-station-bff/api/login', '', login);
  };
  const people = await Promise.all(['13800000001', '13800000002', '13800000006'].map(signIn));
  const [owner, staff] = people;
  const newestTitles = () =>
    Promise.all(
      people.map(async ({ bizAccountId }) => {
        const userUid = `dev_${bizAccountId}_aftermarket`;
        const { list } = await fetchJson('POST', '/im/message/get-system-message', '', {
          userUid,
          pageSize: 1,
        });
        return JSON.parse(list[0].msgContent).title;
      }),
    );
  const { id: siteId } = await fetchJson(
    'GET',
    `/mall/site/api/sites/user/${owner.bizAccountId}`,
    owner.token,
  );
  const search = `/freight/aggregation-search/api/orders/write-off-number?siteId=${siteId}`;
  const order = await fetchJson('GET', `${search}&writeOffNumber=88000001`, owner.token);
  const change = (way: string, { token }: { token: string }) =>
    fetchJson('PUT', `/mall/site/api/orders/${order.id}/${way}`, token, {});

  await fetchJson('POST', '/control/new-orders', '', {});
  expect(await newestTitles()).toEqual(['支付通知', '支付通知', '支付通知']);
  await change(`write-off?siteId=${siteId}`, staff);
  expect(await newestTitles()).toEqual(['核销通知', '支付通知', '支付通知']);
  await change('refund?refundChannel=SUPPLIER', owner);
  expect(await newestTitles()).toEqual(['订单通知', '订单通知', '支付通知']);
});
