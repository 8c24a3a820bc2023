import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

const releases = '/site-goods-sku-bargain-prices';
const text = '加满油送热饮一杯';

const records = (page: Page) => page.locator('[data-route="/releaseMarketRecordsNewView"]');

async function choosePeriod(app: App, page: Page, days: string): Promise<void> {
  await app.button(/^营销期限/).tap();
  await page.getByRole('tab', { name: '选持续时间' }).tap();
  await page.getByRole('option', { name: days, exact: true }).tap();
  await app.button('确定').tap();
}

test.beforeEach(async ({ app }) => {
  await app.open();
  await app.signIn('13800000001');
});

test('replaces the running advertisement, and uses one seat after a lost response', async ({ app, page }) => {
  const publish = app.button('发布并推广');
  const home = page.locator('[data-route="/main"]');
  const trucks = '/vicinity-route-transport-truck/:radius';
  await app.trouble({ path: trucks, status: 502 });
  const failedRequest = page.waitForResponse(/vicinity-route-transport-truck/);
  await app.button('发布营销').tap();
  await (await failedRequest).finished();
  await page.getByLabel('营销内容').fill(text);
  await expect(page.getByText('无效请求')).toHaveCount(0);
  await publish.tap();
  await expect(page.getByText('请选择营销期限').last()).toBeVisible();
  await choosePeriod(app, page, '7天');
  const lapsing = { id: '1', promoteSeat: 9, usedSeat: 0, remainingTime: '1' };
  await app.trouble({ path: '/site-promote-configs', code: '0', data: { sitePromoteSeatRspDTO: lapsing } });
  await page.getByText('是', { exact: true }).tap();
  await expect(page.getByText('剩余席位9')).toBeVisible();
  await expect(page.getByText('剩余席位3')).toBeVisible();
  await expect(page.getByText('当前车辆数163')).toBeVisible();

  await app.trouble({ path: trucks, drop: true });
  await page.getByRole('button', { name: '推广范围' }).tap();
  await app.button('15km').tap();
  await expect(page.getByText('当前车辆数--')).toBeVisible();
  await publish.tap();
  await expect(page.getByText('推广范围内的车辆数尚未加载，请稍后重试')).toBeVisible();
  await page.getByText('加载失败，点击重试').tap();
  await expect(page.getByText('当前车辆数420')).toBeVisible();

  await app.betweenTaps();
  await publish.tap();
  await expect(page.getByText('当前已有生效中的营销活动，是否替换？')).toBeVisible();
  await app.trouble({ path: releases, method: 'POST', drop: 'answered' });
  await app.button('确定').tap();
  await page.getByRole('dialog', { name: '发布并推广成功' }).getByText('查看营销记录').tap();
  const running = page.getByRole('article').filter({ hasText: '生效中' });
  await expect(running).toHaveCount(1);
  await expect(running).toContainText(text);
  await expect(running).toContainText('半径15km');
  await expect(running).toContainText('420辆');

  await app.button('发布营销').last().tap();
  await expect(records(page)).toHaveCount(0);
  await page.getByText('是', { exact: true }).tap();
  await expect(page.getByText('剩余席位2')).toBeVisible();
  await app.button('返回').tap();
  await expect(home.getByText(text)).toBeVisible();
});

test('publishes an advertisement once, for the displayed period', async ({ app, page }) => {
  await app.button('我的').tap();
  await app.button('营销记录').tap();
  await app.button('失效').tap();
  await app.button('确定').tap();
  await expect(page.getByText('失效成功')).toBeVisible();
  await expect(page.getByText('生效中')).toHaveCount(0);

  await app.button('发布营销').last().tap();
  await page.getByLabel('营销内容').fill(text);
  await choosePeriod(app, page, '7天');
  await app.button('查看营销记录').tap();
  await app.trouble({ path: '/count-down', status: 502 });
  await app.button('发布营销').last().tap();
  await expect(page.getByLabel('营销内容')).toHaveValue(text);
  await expect(records(page)).toHaveCount(1);
  await app.button('加载失败，点击重试').tap();
  await expect(app.button(/^营销期限/)).toContainText('剩余6天23小时59分');
  await app.trouble({ path: '/count-down', code: '1', message: '系统繁忙' });
  await choosePeriod(app, page, '365天');
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await expect(app.button(/^营销期限/)).toContainText('剩余6天23小时59分');

  await app.trouble({ path: releases, method: 'POST', delay: 3000 });
  await app.button('发布并推广').tap();
  await expect(page.getByRole('status', { name: '加载中' })).toBeVisible();
  await page.goBack();
  await app.betweenTaps();
  await app.button('发布并推广').tap();
  await expect(page.getByText('正在处理，请稍候')).toBeVisible();
  await page.getByRole('dialog', { name: '发布并推广成功' }).getByText('查看营销记录').tap();
  const first = page.getByRole('article').first();
  await expect(first).toContainText('剩余6天23:59');
  await expect(first).toContainText('线路推广否');
  await expect(page.getByRole('article').filter({ hasText: text })).toHaveCount(1);
  await expect(records(page)).toHaveCount(1);
  await page.goBack();
  await expect(app.button('营销记录')).toBeVisible();
});

test('lists all advertisements, refetches an expired one, and deletes one', async ({ app, page }) => {
  const cards = page.getByRole('article');
  const ending = { id: '1', description: text, state: 'EFFECTIVE', remainingTime: '1' };
  await app.trouble({ path: `${releases}/sites/:siteId`, code: '0', data: [ending] });
  await app.button('我的').tap();
  await app.button('营销记录').tap();
  await expect(cards).toHaveCount(1);
  await expect(cards).toHaveCount(10);
  await cards.last().scrollIntoViewIfNeeded();
  await expect(cards).toHaveCount(13);

  await app.trouble({ path: `${releases}/:id`, method: 'DELETE', code: '1', message: '' });
  await cards.last().getByRole('button', { name: '删除' }).tap();
  await app.button('确定').tap();
  await expect(page.getByText('删除失败')).toBeVisible();
  await expect(cards).toHaveCount(13);
  await cards.last().getByRole('button', { name: '删除' }).tap();
  await app.button('确定').tap();
  await expect(page.getByText('删除成功')).toBeVisible();
  await expect(cards).toHaveCount(12);
});
