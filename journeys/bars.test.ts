import type { Locator } from '@playwright/test';
import { expect, test } from './phone.ts';

/** Scrolls a list to its end. Returns the lower edge of its last line. */
async function footOf(rows: Locator, lastLine: Locator): Promise<number> {
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded();
    await expect(lastLine).toBeVisible({ timeout: 300 });
  }).toPass();
  return lastLine.evaluate((line) => {
    for (let view = line.parentElement; view; view = view.parentElement) view.scrollTo(0, view.scrollHeight);
    return line.getBoundingClientRect().bottom;
  });
}

test("ends lists above the phone's navigation bar and above bottom buttons", async ({ app, page, phone }) => {
  const free = 812 - phone.bars.bottom;
  const orders = page.getByText(/^订单/);
  const retry = app.button('加载失败，点击重试').last();
  await page.goto(`${app.address}/#/samples/list`);
  expect(await footOf(orders, retry)).toBeCloseTo(free, 0);
  await app.button('面板').tap();
  await expect.poll(() => footOf(orders, retry)).toBeCloseTo(free, 0);

  await page.goto('about:blank');
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('库存管理').tap();
  const buttons = page.locator('footer').filter({ has: app.button('添加入库记录') });
  const foot = await footOf(page.getByText(/^购油时间/), page.getByText('暂无更多数据').last());
  expect(foot).toBeCloseTo((await buttons.boundingBox())?.y ?? 0, 0);
});

test("leaves space for a price on the home page's map", async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('region', { name: '地图' }).getByText('￥7.12/L').tap({ trial: true });
});
