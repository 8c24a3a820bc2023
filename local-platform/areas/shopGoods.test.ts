/*
 * Tests the shop goods through HTTP requests to a whole platform, from validation and catalogue
 * lookup to stock changes. Before each test, a new platform is created and the demo account logs
 * in, which sets `fetchJson` and `siteId` for the helpers. Changes made by one test therefore
 * don't reach the next. Failures are recognised by `code` and `message` in the JSON body.
 */
import { beforeEach, expect, test } from 'vitest';
import { createPlatform } from '../createPlatform.ts';

/**
 * `fetchJson` puts "/platform" in front of these paths.
 */
const goodsPath = '/mall/site/api/site-mall-goods-skus';
const checkPath = '/mall/product/api/goods-spus/check-info/goods-skus';

let fetchJson: (method: string, path: string, body?: object) => Promise<JsonResponse>;
let siteId: string;

interface JsonResponse {
  /**
   * '0' means success; the refusals tested here have '1'.
   */
  code: string;
  message: string;
  // biome-ignore lint/suspicious/noExplicitAny: each endpoint returns another type.
  data: any;
}

beforeEach(async () => {
  const platform = createPlatform();
  // `fetchJson` reads this variable at each call. The login goes out before a token exists, and
  // later requests carry the one assigned below.
  let token = '';
  fetchJson = async (method, path, body) => {
    const headers = { Authorization: `Bearer ${token}` };
    const response = await platform.request(`/platform${path}`, {
      method,
      headers,
      body: body && JSON.stringify(body),
    });
    return response.json();
  };
  const login = { loginType: 2, accountName: '13800000001', password: 'Vesmo1234' };
  const { data } = await fetchJson('POST', '/bff/gas-station-bff/api/login', login);
  token = data.token;
  // The site's id isn't fixed, so it is looked up through the account that has logged in.
  siteId = (await fetchJson('GET', `/mall/site/api/sites/user/${data.mainBizAccountId}`)).data.id;
});

const list = async (state: string) => {
  // The page size of 100 is meant to fit all goods on one page, so that searches in the list don't
  // miss any.
  const path = `/mall/site/api/page/condition/sites/${siteId}/site-mall-goods/site-mall-goods-skus`;
  return (await fetchJson('POST', path, { state, pageSize: 100 })).data.list;
};

/** Returns the record of goods in store, as the app would send it back. */
const inStore = async () => (await fetchJson('GET', `${goodsPath}/${(await list('OFFLINE'))[0].id}`)).data;

test('accepts only complete goods from the catalogue with a pickup address', async () => {
  const goods = await inStore();
  const [first] = goods.skuData;
  // Both ids exist in the catalogue, but each stands in the other's field. This shows that the
  // pair is checked, and not just its presence.
  const swapped = { ...first, skuArgsId: first.specificationId, specificationId: first.skuArgsId };
  // An id from other goods, which doesn't fit the category and specifications of `goods`.
  const { goodsSkuId } = (await list('ONLINE'))[0];
  // Each entry changes one field of otherwise valid goods, so the message must come from the check
  // of that field.
  const invalid: [object, string][] = [
    [{ goodsSkuId }, '商品与平台商品库不一致，请重新选择品类和规格'],
    [{ skuData: [swapped] }, `${first.skuArgsName}与平台商品库不一致，请重新选择`],
    [{ skuData: [] }, `请选择${first.skuArgsName}`],
    [{ siteMallAddressId: '1' }, '提货地址不存在，请重新选择'],
    [{ siteMallGoodsSkuName: ' ' }, '请输入商品名称'],
    [{ unitPrice: null }, '请输入正确的商品价格'],
    [{ unitPrice: 1.005 }, '请输入正确的商品价格'],
    [{ mainPictures: [] }, '请上传商品主图'],
  ];
  for (const [change, message] of invalid) {
    expect(await fetchJson('POST', goodsPath, { ...goods, id: null, ...change })).toMatchObject({
      code: '1',
      message,
    });
  }
  // The same goods without a change are accepted, which proves that the refusals above came from
  // the changes.
  expect(await fetchJson('POST', goodsPath, { ...goods, id: null })).toMatchObject({ code: '0' });
  expect((await list('OFFLINE'))[0].siteMallGoodsSkuName).toBe(goods.siteMallGoodsSkuName);
});

test('finds the catalogue goods for a category and its specifications', async () => {
  // The list shows the newest first, so the last entry is the oldest on sale.
  const { categoryId, skuData, goodsSkuId, goodsSpuId } = (await list('ONLINE')).at(-1);
  expect(await fetchJson('POST', checkPath, { categoryId, skuData })).toMatchObject({
    data: { goodsSkuId, goodsSpuId },
  });
  // Only the first value is wrong. One matching specification must not be enough to find goods.
  const wrong = [{ ...skuData[0], skuArgsValue: '11kg' }, skuData[1]];
  expect(await fetchJson('POST', checkPath, { categoryId, skuData: wrong })).toMatchObject({ code: '1' });
});

test('reduces the stock by redeemed orders, and records the change', async () => {
  const orders = '/freight/aggregation-search/api/orders';
  const query = `siteId=${siteId}`;
  const { data: order } = await fetchJson(
    'GET',
    `${orders}/write-off-number?${query}&writeOffNumber=88000002`,
  );
  // Loads the list again at each call, so that the stock is the current one and not a copy from
  // before the redemption.
  const goods = async () =>
    (await list('ONLINE')).find(
      (one: { siteMallGoodsSkuName: string }) => one.siteMallGoodsSkuName === order.siteGoodsSkuName,
    );
  const { id, stock } = await goods();
  // `from` is the stock that the user believes to be current. The endpoint compares it as a
  // string.
  const change = (from: number) =>
    fetchJson('PUT', `${goodsPath}/${id}/stock`, { stock: String(from), currentStock: '7', id });

  await fetchJson('PUT', `/mall/site/api/orders/${order.id}/write-off?${query}`);
  expect((await goods()).stock).toBe(stock - order.goodsNum);
  // Redeeming has changed the stock, so an edit based on the old number is refused. If 50 were in
  // stock and 2 were redeemed, 50 would fail and 48 would pass.
  expect((await change(stock)).message).toContain('请核对后重新修改');
  expect(await change(stock - order.goodsNum)).toMatchObject({ code: '0' });

  const path = `/mall/site/api/page/condition/sites/${siteId}/stock-detail/site-mall-goods-skus`;
  const { data: books } = await fetchJson('POST', path, { categoryIdList: [] });
  // The newest record comes first: the edit to 7, then the sale. The edit must begin where the
  // sale ended, and the refused edit must have left no record.
  expect(books.list.slice(0, 2)).toMatchObject([
    { businessType: 'SITE', beginQuantity: stock - order.goodsNum, endQuantity: 7 },
    { businessType: 'SALE', beginQuantity: stock, quantity: order.goodsNum },
  ]);
});
