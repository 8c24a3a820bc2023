import { type App, expect, test } from './app.ts';

// GPS coordinates of the bell tower. In GCJ-02, the coordinates of Chinese maps, it is 500 m away.
test.use({ permissions: ['geolocation'], geolocation: { latitude: 34.262, longitude: 108.9423 } });

/** Several villages with the same name. */
const villages = {
  path: '/places',
  code: '0',
  data: [34.1, 34.2, 34.3].map((lat) => {
    return { title: '田村', address: '鄠邑区', cityName: '西安市', latLng: { lat, lon: 108.6 } };
  }),
};

const addressesPath = '/site/api/sites/:siteId/site-mall-addresses';

async function openAddressBook(app: App): Promise<void> {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('地址薄').tap();
}

test('adds, edits and deletes an address in the address book', async ({ app, page }) => {
  await openAddressBook(app);
  await expect(page.getByText('站点地址')).toBeVisible();
  await expect(app.button('编辑 高新路88号')).toHaveCount(0);

  await app.button('新建地址').tap();
  await page.getByLabel('搜索详细地址').fill('钟楼');
  await page.getByText('钟楼').first().tap();
  const card = page.getByRole('region', { name: '已选地址' });
  await expect(card.getByText('仓库地址')).toBeVisible();
  await card.getByRole('button', { name: '修改地址' }).tap();
  const dialog = page.getByRole('dialog', { name: '修改地址' });
  await dialog.getByLabel('详细地址').fill('钟楼地下二层 3 号库');
  await dialog.getByRole('button', { name: '确认' }).tap();
  await app.trouble({ path: addressesPath, code: '1', message: '服务繁忙，请稍后再试' });
  await card.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('服务繁忙，请稍后再试')).toBeVisible();
  await expect(card.getByText('钟楼地下二层 3 号库')).toBeVisible();
  await app.betweenTaps();
  await app.trouble({ path: addressesPath, drop: 'answered' });
  await card.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('添加成功')).toBeVisible();
  await expect(page.getByText('钟楼地下二层 3 号库')).toBeVisible();

  await app.button('编辑 钟楼地下二层 3 号库').tap();
  await dialog.getByRole('button', { name: '仓库地址' }).tap();
  await app.button('提货地址').tap();
  await dialog.getByLabel('详细地址').fill('钟楼东侧提货点');
  await app.trouble({ path: `${addressesPath}/:id`, method: 'PUT', code: '1' });
  const change = page.waitForRequest((request) => request.method() === 'PUT');
  await dialog.getByRole('button', { name: '确认' }).tap();
  await expect(page.getByText('修改失败')).toBeVisible();
  await expect(dialog).toHaveCount(1);
  await expect(dialog.getByLabel('详细地址')).toHaveValue('钟楼东侧提货点');
  await dialog.getByRole('button', { name: '确认' }).tap();
  await expect(page.getByText('修改成功')).toBeVisible();
  await expect(page.getByText('钟楼东侧提货点')).toBeVisible();

  // Meanwhile, somebody else corrects a field that isn't edited here.
  await app.button('编辑 钟楼东侧提货点').tap();
  const sent = await change;
  await app.elsewhere('PUT', sent.url(), { ...sent.postDataJSON(), address: '钟楼西侧提货点' });
  await dialog.getByRole('button', { name: '提货地址' }).tap();
  await app.button('仓库地址').last().tap();
  await dialog.getByRole('button', { name: '确认' }).tap();
  await expect(dialog).toHaveCount(0);
  await app.button('编辑 钟楼西侧提货点').tap();
  await expect(dialog.getByRole('button', { name: '仓库地址' })).toBeVisible();
  await dialog.getByRole('button', { name: '取消' }).tap();

  await app.button('删除 钟楼西侧提货点').tap();
  await app.button('确定').tap();
  await expect(page.getByText('删除成功')).toBeVisible();
  await expect(page.getByText('钟楼西侧提货点')).toHaveCount(0);
});

test("uses a new address for goods, and doesn't delete it then", async ({ app, page }) => {
  await openAddressBook(app);
  await app.button('新建地址').tap();
  const map = page.getByRole('region', { name: '地图' });
  await expect(map.getByRole('presentation').first()).toBeVisible();
  await map.tap({ position: { x: 180, y: 200 } });
  const card = page.getByRole('region', { name: '已选地址' });
  await card.getByRole('button', { name: '修改地址' }).tap();
  await page.getByLabel('详细地址', { exact: true }).fill('北门提货点');
  await app.button('确认').tap();
  await card.getByRole('button', { name: '确定' }).tap();
  const remove = app.button('删除 北门提货点');
  await expect(remove).toBeVisible();
  await page.goBack();

  await app.button('商品管理').tap();
  await app.button('销售中').tap();
  await app.button('库存中').tap();
  const water = page.getByRole('article').filter({ hasText: '桶装饮用水' });
  await water.getByRole('button', { name: '编辑' }).tap();
  await page.getByRole('button', { name: /起购/ }).tap();
  const sheet = page.getByRole('dialog', { name: '商品信息' });
  await sheet.getByRole('button', { name: '配送方式与地址' }).tap();
  await sheet.getByText('北门提货点').tap();
  await sheet.getByRole('button', { name: '确定' }).tap();
  await app.button('保存').tap();
  await expect(page.getByText('保存成功')).toBeVisible();
  await page.goBack();

  await app.button('地址薄').tap();
  await remove.tap();
  await app.button('确定').tap();
  await expect(page.getByText('正在使用该地址，无法删除')).toBeVisible();
  await app.button('知道了').tap();
  await expect(remove).toBeVisible();
});

test('finishes saving an address after the user has left the page', async ({ app, page }) => {
  await openAddressBook(app);
  await app.button('新建地址').tap();
  await page.getByLabel('搜索详细地址').fill('钟楼');
  await page.getByText('钟楼').first().tap();
  await app.trouble({ path: addressesPath, method: 'POST', delay: 2000 });
  await app.button('确定').tap();
  await page.goBack();
  await page.goBack();
  await expect(app.button('删除 钟楼')).toHaveCount(0);
  await expect(page.getByText('仓库地址 添加成功')).toBeVisible();
  await app.button('删除 钟楼').tap();
  await app.button('取消').tap();
  await expect(page.getByText('仓库地址 添加成功')).toHaveCount(0);

  // If another place is selected meanwhile, the page stays open.
  await app.button('新建地址').tap();
  await page.getByLabel('搜索详细地址').fill('钟楼');
  await page.getByRole('button', { name: /^钟楼/ }).first().tap();
  await app.trouble({ path: addressesPath, method: 'POST', delay: 2000 });
  await app.button('确定').tap();
  await page.goBack();
  await page.getByLabel('搜索详细地址').fill('大雁塔');
  await page
    .getByRole('button', { name: /^大雁塔/ })
    .first()
    .tap();
  await expect(page.getByText('仓库地址 添加成功')).toBeVisible();
  await app.button('确定').tap();
  await app.button('删除 大雁塔').tap();

  const errorResponse = { code: '1', message: '商品还在使用该地址' };
  await app.trouble({ path: `${addressesPath}/:id`, method: 'DELETE', delay: 2000, ...errorResponse });
  await app.button('确定').tap();
  await page.goBack();
  await page.goBack();
  await expect(page.getByText('仓库地址 商品还在使用该地址')).toBeVisible();
});

test('selects a place by a tap on the map or by search', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/addresses`);
  await app.button('站点地址').tap();
  const map = page.getByRole('region', { name: '地图' });
  const card = page.getByRole('region', { name: '已选地址' });
  await expect(map.getByRole('presentation').first()).toBeVisible();
  await map.tap({ position: { x: 180, y: 200 } });
  await expect(card).toBeVisible();
  await card.getByRole('button', { name: '关闭' }).tap();
  await expect(card).toHaveCount(0);

  // The previous results disappear with the next search.
  const search = page.getByLabel('搜索站点地址');
  await app.trouble(villages);
  await search.fill('田村');
  await expect(page.getByRole('button', { name: '田村 西安市鄠邑区' })).toHaveCount(3);
  await app.trouble({ path: '/places', status: 502 });
  await search.fill('钟楼');
  await page.getByText('加载失败，点击重试').tap();
  const found = page.getByRole('button', { name: /^钟楼.* \d\d?\.00m$/ });
  await expect(found).toBeVisible();
  await expect(page.getByRole('button', { name: '田村' })).toHaveCount(0);
  await found.tap();
  await expect(search).toHaveValue('');
  await card.getByRole('button', { name: '修改地址' }).tap();
  await expect(page.getByLabel('详细地址')).toHaveValue('莲湖区');
  await expect(app.button('仓库地址')).toHaveCount(0);
  await page.getByLabel('地点名称').fill('钟楼北侧');
  await app.button('确认').tap();
  await card.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText(/"title":"钟楼北侧","address":"莲湖区".*"cityName":"西安市"/)).toBeVisible();
});

test("moves the map when the phone's position arrives late", async ({ app, page }) => {
  await page.addInitScript(() => {
    const { geolocation } = navigator;
    const locate = geolocation.getCurrentPosition.bind(geolocation);
    geolocation.getCurrentPosition = (...args) => void addEventListener('fix', () => locate(...args));
  });
  await page.goto(`${app.address}/#/samples/addresses`);
  await app.button('新站点').tap();
  const map = page.getByRole('region', { name: '地图' });
  const card = page.getByRole('region', { name: '已选地址' });
  await expect(map.getByRole('presentation').first()).toBeVisible();
  // The nearest places are about a hundred kilometres away, so the point gets the name of its region.
  const region = { country: '中国', province: '河北省', city: '廊坊市', district: '固安县' };
  await app.trouble({
    path: '/address',
    code: '0',
    data: { ...region, formatAddress: '河北省廊坊市固安县独流路' },
  });
  await map.tap({ position: { x: 180, y: 200 } });
  await expect(card.getByText('廊坊市固安县独流路')).toBeVisible();
  await card.getByRole('button', { name: '确定' }).tap();
  await expect(
    page.getByText(/"address":"固安县独流路","latLng":{"lat":39\..*"provinceName":"河北省"/),
  ).toBeVisible();

  await app.button('新站点').tap();
  await page.getByLabel('搜索站点地址').fill('钟楼');
  await expect(page.getByText('未搜索到内容')).toBeVisible();
  await page.evaluate(() => dispatchEvent(new Event('fix')));
  await expect(page.getByRole('button', { name: /^钟楼/ }).first()).toBeVisible();
  await page.getByLabel('搜索站点地址').fill('');
  await map.tap({ position: { x: 180, y: 200 } });
  await expect(card.getByText(/^\d+\.\d\dm$/)).toBeVisible();
});

test('searches for places only in the selected city', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/addresses`);
  await app.button('北京的站点').tap();
  await page.getByLabel('搜索站点地址').fill('物流园');
  await expect(page.getByText('未搜索到内容')).toBeVisible();
  expect(await app.countRequests(`city=${encodeURIComponent('北京市')}`)).toBe(1);
  await page.goBack();

  await app.button('搜索地址').tap();
  await app.trouble(villages);
  await page.getByLabel('搜索地址').fill('田村');
  await page.getByLabel('搜索地址').press('Enter');
  await expect(page.getByRole('button', { name: '田村 西安市鄠邑区' })).toHaveCount(3);
  await page.getByLabel('搜索地址').fill('物流园');
  await page.getByLabel('搜索地址').press('Enter');
  await expect(page.getByRole('button', { name: /物流园.* 西安市/ })).toHaveCount(25);
  await app.button('西安市').tap();
  const sheet = page.getByRole('dialog');
  await sheet.getByRole('button', { name: '陕西省' }).tap();
  await sheet.getByRole('button', { name: '咸阳市' }).tap();
  await page
    .getByRole('button', { name: /物流园 咸阳市/ })
    .first()
    .tap();
  await expect(page.getByText('"cityName":"咸阳市"')).toBeVisible();
});
