import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

const today = (page: Page) => page.getByLabel('今日经营');
const prices = (page: Page) => page.getByLabel('商品价格');
const map = (page: Page) => page.getByLabel('地图');

test("shows today's income, the site on the map and nearby prices", async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(today(page)).toContainText(/今日收入\(元\)[\d,]+\.\d\d订单数\(单\)\d/);
  await expect(map(page)).toContainText('0#柴油优惠价￥6.74/L挂牌价 ￥6.86/L加柴油满2000元送');
  await expect(map(page).locator('img.leaflet-tile-loaded').first()).toBeVisible();
  await expect(prices(page)).toContainText('当前价格¥6.86/L1.29%');
  await expect(page.getByText('站点核销榜')).toBeVisible();

  await app.button('商品 0#柴油').tap();
  await app.button('LNG').tap();
  await expect(prices(page)).toContainText('当前价格¥4.98/kg--');
  await expect(prices(page)).toContainText('三桥综合能源站¥4.92/kg9.2km');
  await expect(map(page)).toContainText('挂牌价 ￥4.98/kg加柴油满2000元送');
  const farthest = prices(page).getByText('三原服务区加油站');
  await farthest.scrollIntoViewIfNeeded();
  await expect(farthest).toBeInViewport();
});

test('counts a redeemed order, and keeps figures visible during a refetch', async ({ app, page }) => {
  const orders = today(page).getByRole('definition').last();
  await app.newOrders();
  await app.open();
  await app.signIn('13800000001');
  await expect(orders).toHaveText(/\d/);
  const after = String(Number(await orders.innerText()) + 1);

  await app.button('我的').tap();
  await app.button('核销').tap();
  await page.getByLabel('核销券码').fill('88000641');
  await app.button('确认核销').tap();
  await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByText('核销成功')).toBeVisible();
  await app.button('返回').tap();

  await app.button('工作台').tap();
  await expect(orders).toHaveText(after);

  await app.trouble({ path: '/count/orders', delay: 1500 });
  await app.button('我的').tap();
  await app.button('工作台').tap();
  expect(await orders.innerText()).toBe(after);
});

test('shows "--" for missing data, and reloads everything on tap', async ({ app, page }) => {
  await app.open();
  // The app doesn't retry errors returned by a service by itself.
  await app.trouble({ path: '/count/orders', code: 'busy', times: 'always' });
  for (const path of ['/market/top/site-roote-page', '/tiles/:z/:x/:y']) {
    await app.trouble({ path, status: 502, times: 'always' });
  }
  await app.trouble({ path: '/gas-station-bff/api/market/map/site-goods-info', drop: true, times: 'always' });
  await app.signIn('13800000001');
  await expect(app.button('地图加载失败，点击重试')).toBeVisible();
  await expect(today(page)).toContainText('今日收入(元)--订单数(单)--');
  await expect(map(page)).toContainText('优惠价--¥--挂牌价 --¥--高新路综合能源站');
  await expect(prices(page)).toHaveCount(0);
  await expect(page.getByText('站点核销榜')).toBeVisible();
  await expect(app.button('选择线路')).toHaveText('');

  await app.endTrouble();
  await app.button('加载失败，点击重试').tap();
  await expect(today(page)).toContainText(/今日收入\(元\)[\d,]+\.\d\d/);
  await expect(prices(page)).toContainText('¥6.86/L');
  await expect(app.button('榆林市榆阳区 → 西安市雁塔区')).toBeVisible();
  await expect(page.getByText('加载失败')).toHaveCount(0);

  // If the data for another radius fails to load, the previous data isn't shown.
  await app.trouble({ path: '/mall-site/site/vicinity-resource', status: 502 });
  await app.button('搜索半径 50km').tap();
  await app.button('10km').tap();
  await app.button('加载失败，点击重试').tap();
  await expect(page.getByText('加载失败')).toHaveCount(0);
});
