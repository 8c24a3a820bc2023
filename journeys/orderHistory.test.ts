import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

const day = 24 * 60 * 60 * 1000;

/** Returns noon of an earlier day. The pickers start at the current time. */
const daysAgo = (days: number) => new Date(new Date(Date.now() - days * day).setHours(12, 0, 0, 0));

/** Matches any number except 38, the total, and not the dashes shown while the app is loading. */
const fewer = /^(?!38$)\d+$/;

/** Finds a figure in the statistics above the orders or in the sheet with their details. */
const figure = (page: Page, place: '订单统计' | '订单统计详情', label: string) =>
  page.getByLabel(place, { exact: true }).getByText(label).locator('strong');

test.beforeEach(async ({ app }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('订单').tap();
});

test('filters orders and their statistics, and resets filters for another kind', async ({ app, page }) => {
  const completed = figure(page, '订单统计', '已完成订单数');
  const cards = page.getByRole('article');
  await expect(completed).toHaveText('38');

  await app.button('全部商品').tap();
  await app.button('LNG').tap();
  await expect(completed).toHaveText('13');
  await expect(cards.filter({ hasText: '柴油' })).toHaveCount(0);

  await app.button('订单状态').tap();
  await app.button('待核销').tap();
  await expect(figure(page, '订单统计', '订单数')).toHaveText('3');
  // These orders aren't completed, and their money isn't received.
  await expect(completed).toHaveCount(0);
  await expect(figure(page, '订单统计', '待收总额')).toBeVisible();
  await expect(cards.filter({ hasText: '待核销' })).toHaveCount(3);
  await expect(cards).toHaveCount(3);

  await page.getByRole('tab', { name: '商铺商品' }).tap();
  await expect(app.button('全部状态')).toBeVisible();
  await expect(cards.filter({ hasText: '已完成' }).first()).toBeVisible();
  await app.button('全部品类').tap();
  await app.button('饮料').tap();
  await app.button('确定').tap();
  await expect(cards.filter({ hasText: '食品饮料/饮料' }).first()).toBeVisible();
  await expect(cards.filter({ hasText: '车用尿素' })).toHaveCount(0);
});

test('filters orders by time, and rejects an end before the start', async ({ app, page }) => {
  const completed = figure(page, '订单统计', '已完成订单数');
  await expect(completed).toHaveText('38');
  await page.clock.setFixedTime(daysAgo(3));
  await app.button('起止时间').tap();
  await app.button('确定').tap();
  const chosen = app.button(/-\d\d 12:00:00 -$/);
  await expect(completed).toHaveText(fewer);
  const since = await completed.textContent();

  await chosen.tap();
  await app.button('终止时间').tap();
  await page.getByRole('tab', { name: '选择时间' }).tap();
  await page.getByRole('option', { name: '11时' }).tap();
  await expect(page.getByRole('button', { name: /^终止时间 .* 11:00$/ })).toBeVisible();
  await app.button('确定').tap();
  await expect(page.getByText('终止时间不能小于起始时间')).toBeVisible();
  await page.touchscreen.tap(180, 780);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(completed).toHaveText(since ?? '');

  await chosen.tap();
  await app.button('重置').tap();
  await expect(app.button('起止时间')).toBeVisible();
  await expect(completed).toHaveText('38');
});

test('counts whole days in the detailed statistics', async ({ app, page }) => {
  const completed = figure(page, '订单统计详情', '已完成订单数');
  const sheet = page.getByLabel('订单统计详情', { exact: true });
  const advanced = sheet.getByRole('row', { name: '运费（预支）' }).getByRole('cell').last();
  const others = sheet.getByRole('row', { name: '其他' }).getByRole('cell').last();
  await app.button('统计详情').tap();
  await expect(completed).toHaveText('38');
  expect(Number(await advanced.textContent()) + Number(await others.textContent())).toBe(38);

  await page.clock.setFixedTime(daysAgo(3));
  const picker = page.getByRole('dialog', { name: '选择日期' });
  await app.button('起始时间').tap();
  await picker.getByRole('button', { name: '确定' }).tap();
  await expect(completed).toHaveText(fewer);
  const since = Number(await completed.textContent());
  await app.button('截止时间').tap();
  // The end can't be before the start, which is today on this phone: one option each for year, month and day.
  await expect(picker.getByRole('option')).toHaveCount(3);
  await picker.getByRole('button', { name: '确定' }).tap();
  await expect.poll(async () => Number(await completed.textContent())).toBeLessThan(since);
});

test('finds orders of the former system by date, with their final state', async ({ app, page }) => {
  const cards = page.getByRole('article').filter({ hasText: '核销量' });
  await app.trouble({ path: '/dataphin/dataList', code: '1', message: '数据服务维护中' });
  await app.button('历史订单').tap();
  await expect(page.getByText('数据服务维护中')).toBeVisible();
  await app.button('加载失败，点击重试').tap();
  await expect(cards).not.toHaveCount(0);

  // The demo site has one order every three days. The fifth of these was cancelled.
  await page.clock.setFixedTime(daysAgo(412));
  await app.button('起始时间 - 终止时间').tap();
  await app.button('确定').tap();
  await expect(cards).toHaveCount(5);
  await app.button(/ - 终止时间$/).tap();
  await page.getByRole('dialog').getByRole('button', { name: '终止时间' }).tap();
  await app.button('确定').tap();
  await expect(cards).toHaveCount(1);
  await app.button('柴油 陕E2G118 已取消').tap();
  await expect(page.getByText('订单编号: LS80000390')).toBeVisible();
  await expect(page.getByText('已取消').last()).toBeVisible();
  await expect(page.getByText('已核销').filter({ visible: true })).toHaveCount(0);
});
