import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

const cards = (page: Page, text?: string) => page.getByRole('article').filter({ hasText: text });

async function openOrders(app: App, phone = '13800000001'): Promise<void> {
  await app.open();
  await app.signIn(phone);
  await app.button('订单').tap();
}

test('shows no tabs for a site with only one kind of orders', async ({ app, page }) => {
  const password = await app.replaceDefaultPassword();
  await app.open();
  // The app fetches the site's kinds of orders before the order page is opened for the first time.
  const kinds = page.waitForResponse(/order-label/);
  await app.signIn('13800000006', password);
  await (await kinds).finished();
  await app.button('订单').tap();
  await expect(cards(page, '食品饮料/饮料').first()).toBeVisible();
  await expect(page.getByRole('tab')).toHaveCount(0);
});

test('opens the first kind of orders, and remembers the selected one', async ({ app, page }) => {
  const energy = page.getByRole('tab', { name: '能源类' });
  await app.trouble({
    path: '/order-label',
    code: '0',
    data: ['single', 'supplier_product'],
    times: 'always',
  });
  await openOrders(app);
  await expect(page.getByRole('tab', { name: '供应链商品' })).toHaveAttribute('aria-selected', 'true');
  await expect(cards(page).first()).toContainText('工时费');
  await energy.tap();
  await expect(cards(page)).toHaveCount(10);
  const kinds = page.waitForResponse(/order-label/);
  await app.swipe(cards(page).first(), 0, 300);
  await (await kinds).finished();
  await app.button('我的').tap();
  await app.button('订单').tap();
  await expect(energy).toHaveAttribute('aria-selected', 'true');
});

test('lists each order once when new ones arrive during scrolling', async ({ app, page }) => {
  await openOrders(app);
  await expect(cards(page)).toHaveCount(10);
  // The page refetches its orders when it is opened. The second page can only load after that.
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(cards(page)).toHaveCount(20);
  // Exactly one page of new orders, so that the next page contains only orders that are already in the list.
  await app.newOrders({ count: 10 });
  await cards(page).last().scrollIntoViewIfNeeded();
  await expect(cards(page)).toHaveCount(30);
  await app.newOrders({ count: 3 });
  await expect(async () => {
    await cards(page).last().scrollIntoViewIfNeeded();
    await expect(page.getByText('暂无更多数据')).toBeInViewport({ timeout: 100 });
  }).toPass({ intervals: [100] });
  const times = await cards(page).getByRole('time').allTextContents();
  expect(times).toHaveLength(64);
  expect(new Set(times).size).toBe(64);
});

test('cancels an order once with a reason, and shows why it fails', async ({ app, page }) => {
  const refunds = () => app.countRequests('/refund?reason=');
  const cancel = app.button('取消订单');
  const confirm = app.button('确定取消');
  await openOrders(app);
  await page.getByRole('tab', { name: '商铺商品' }).tap();
  const first = cards(page).first();
  await expect(first).toContainText('待收金额 ¥39.90');

  await cancel.first().tap();
  await confirm.tap();
  await expect(page.getByText('请选择取消原因')).toBeVisible();
  await app.betweenTaps();
  await page.getByText('用户下错单').tap();
  await app.trouble({ path: '/orders/:id/refund', code: '1', message: '订单已被锁定' });
  const details = await app.countRequests('/aggregation-search/api/orders/');
  await confirm.tap();
  await expect(page.getByText('订单已被锁定')).toBeVisible();
  await expect.poll(() => app.countRequests('/aggregation-search/api/orders/')).toBe(details + 1);
  await expect(page.getByText('订单已被锁定')).toHaveCount(0);

  await cancel.first().tap();
  await page.getByText('其他').tap();
  await confirm.dblclick();
  await expect(page.getByText('取消订单成功')).toBeVisible();
  await expect(first).toContainText('已取消');
  await expect(first).toContainText('实收金额 ¥--');
  expect(await refunds()).toBe(2);
});

test('searches the current kind of orders, and lists thousands of results', async ({ app, page }) => {
  const field = page.getByLabel('搜索内容');
  const search = page.getByLabel('搜索订单');
  const results = search.getByRole('article');
  const searchFor = async (text: string) => {
    await field.fill(text);
    await field.press('Enter');
  };
  await openOrders(app);
  await app.button('请输入搜索内容').tap();
  await searchFor('');
  await expect(page.getByRole('status').getByText('请输入搜索内容')).toBeVisible();
  await searchFor('没有这个');
  await expect(page.getByText('暂无搜索结果，换个词试试？')).toBeVisible();
  await app.trouble({ path: '/condition/orders', code: '1', message: '查询超时' });
  await searchFor('陕K39B62');
  await expect(page.getByText('查询超时')).toBeVisible();
  await expect(page.getByText('暂无搜索结果，换个词试试？')).toHaveCount(0);
  await app.trouble({ path: '/condition/orders', code: '0', data: { list: {} } });
  await searchFor('陕K39B62');
  await expect(page.getByText('网络错误')).toBeVisible();
  await expect(page.getByText('暂无搜索结果，换个词试试？')).toHaveCount(0);
  // The driver has paid less than the site receives.
  const order = {
    id: '1',
    siteGoodsType: 'single',
    state: 'paid',
    actualAmount: 74.8,
    siteConfirmPrice: 79.8,
  };
  await app.trouble({ path: '/condition/orders', code: '0', data: { list: [order] } });
  await searchFor('陕K39B62');
  await expect(results).toContainText('实收金额 ¥79.80');
  await searchFor('陕K39B62');
  await expect(results.first()).toContainText('陕K39B62');
  await expect(results.filter({ hasNotText: '陕K39B62' })).toHaveCount(0);
  const searches = await app.countRequests('/condition/orders');
  await results.filter({ hasText: '已完成' }).first().getByRole('button').tap();
  await app.button('发起退款').tap();
  await app.button('退款').tap();
  await expect(page.getByText('退款明细')).toBeVisible();
  await app.button('返回').tap();
  await expect(results.filter({ hasText: '已退款' })).not.toHaveCount(0);
  expect(await app.countRequests('/condition/orders')).toBe(searches);

  await searchFor('一万');
  await expect(results.filter({ hasNotText: '陕K39B62' }).first()).toBeVisible();
  await expect(search.getByText('暂无更多数据')).toBeAttached();
  // An animation that is out of sight would still make the browser redraw the whole app all the time.
  await expect.poll(() => page.evaluate(() => document.getAnimations().length)).toBe(0);
  const last = results.last();
  await expect(async () => {
    await search.getByText('暂无更多数据').scrollIntoViewIfNeeded();
    await expect(last).toBeInViewport({ timeout: 200 });
  }).toPass();
  await last.getByRole('button').tap();
  await expect(page.locator('[data-route="/order_detail"]')).toBeVisible();
  await app.button('返回').tap();
  await expect(last).toBeInViewport();

  await app.button('取消').tap();
  await app.button('请输入搜索内容').tap();
  await expect(field).toHaveValue('');
  await expect(results).toHaveCount(0);
});

test('exports the orders as a spreadsheet', async ({ app, page }) => {
  await openOrders(app);
  await app.trouble({ path: '/export-excel', code: '0', message: '' });
  await app.button('导出订单').tap();
  await expect(page.getByText('导出失败')).toBeVisible();
  await expect(page.getByText('导出失败')).toHaveCount(0);

  await app.button('导出订单').tap();
  const download = page.waitForEvent('download');
  await app.button('微信好友').tap();
  expect((await download).suggestedFilename()).toBe('订单导出.xlsx');
});

test('shows only filters of the current kind, and retries failed ones', async ({ app, page }) => {
  await openOrders(app);
  await page.getByRole('tab', { name: '商铺商品' }).tap();
  await app.button('全部品类').tap();
  await expect(app.button('饮料')).toBeVisible();
  await page.goBack();
  await app.trouble({ path: '/goods-category', code: '1', times: 'always' });
  await page.getByRole('tab', { name: '供应链商品' }).tap();
  await app.button('全部品类').tap();
  const filter = page.getByRole('dialog', { name: '商品品类' });
  const retry = filter.getByRole('button', { name: '加载失败，点击重试' });
  await expect(retry).toBeVisible();
  await expect(filter.getByRole('button', { name: '饮料' })).toHaveCount(0);
  await app.endTrouble();
  await retry.tap();
  await expect(filter.getByRole('button', { name: '润滑油' })).toBeVisible();
  await page.goBack();

  await app.trouble({ path: '/count/orders', code: '1', times: 'always' });
  await app.trouble({ path: '/goods-sku-data', code: '1', message: '查询超时' });
  await page.getByRole('tab', { name: '能源类' }).tap();
  await expect(page.getByText('查询超时')).toBeVisible();
  const figures = page.getByLabel('订单统计');
  await expect(figures).toContainText('实收总额(元)--');
  await app.endTrouble();
  await figures.getByRole('button', { name: '加载失败，点击重试' }).tap();
  await expect(figures).not.toContainText('--');
});
