import { type App, expect, test } from './app.ts';

/** Opens the first energy order in the given state. */
async function openOrder(app: App, state: string) {
  const { page } = app;
  await app.open();
  await app.signIn('13800000001');
  await app.button('订单').tap();
  await page
    .getByRole('button', { name: new RegExp(`${state}$`) })
    .first()
    .tap();
  await expect(page.getByRole('heading', { name: '订单详情' })).toBeVisible();
}

test('sends one refund when the button is tapped repeatedly', async ({ app, page }) => {
  await openOrder(app, '已完成');
  const start = page.getByRole('button', { name: '发起退款' });
  await app.trouble({ path: '/site/api/orders/:id/refund', delay: 1500 });
  await start.tap();
  await app.button('退款').dblclick();
  await expect(page.getByRole('status', { name: '加载中' })).toBeVisible();
  await page.goBack();
  await start.tap();
  await expect(page.getByText('退款成功')).toBeVisible();
  await expect(page.getByText('退款明细')).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  expect(await app.countRequests('/refund?refundChannel=SUPPLIER')).toBe(1);

  const truck = await page
    .getByText(/^[陕晋豫甘]\w+$/)
    .last()
    .textContent();
  await page.getByRole('button', { name: '返回' }).tap();
  await expect(page.getByRole('button', { name: `${truck} 已退款` }).first()).toBeVisible();
});

test('checks whether a refund was made before reporting a failure', async ({ app, page }) => {
  // After a lost response, the app needs 20 s until it can be sure that the refund was not made.
  test.setTimeout(60_000);
  await openOrder(app, '已完成');
  const start = page.getByRole('button', { name: '发起退款' });
  await app.trouble({ path: '/site/api/orders/:id/refund', drop: true });
  await start.tap();
  await app.button('退款').tap();
  await expect(page.getByText('网络异常，正在确认结果…')).toBeVisible();
  await expect(page.getByText('操作未完成，请重试')).toBeVisible({ timeout: 40_000 });
  await expect(page.getByText('实收明细')).toBeVisible();

  await app.trouble({ path: '/site/api/sites/:id', code: '0', data: { allowOrderRefund: false } });
  await start.tap();
  await expect(page.getByText('当前订单不可退款，请联系客服处理')).toBeVisible();
  await expect(start).toHaveCount(0);
  expect(await app.countRequests('/refund?refundChannel=SUPPLIER')).toBe(1);
});

test("doesn't open the refund dialog on another order after a late response", async ({ app, page }) => {
  await openOrder(app, '已完成');
  await expect(app.button('发起退款')).toBeVisible();
  await app.trouble({ path: '/site/api/sites/:id', delay: 2000, times: 'always' });
  const response = page.waitForResponse(/\/site\/api\/sites\/\d+$/);
  await app.button('发起退款').tap();
  await page.getByRole('status', { name: '加载中' }).waitFor();
  await page.goBack();
  await page.goBack();
  await page
    .getByRole('button', { name: /已完成$/ })
    .nth(1)
    .tap();
  await expect(page.getByText('实收明细')).toBeVisible();
  await response;
  await page.waitForTimeout(300);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test("offers a refund when the order's details load at the second try", async ({ app, page }) => {
  await app.open();
  await app.trouble({ path: '/aggregation-search/api/orders/:id', drop: true });
  await openOrder(app, '已完成');
  await page.getByRole('button', { name: '加载失败，点击重试' }).tap();
  await expect(page.getByRole('button', { name: '发起退款' })).toBeVisible();
});

test('confirms or rejects a refund that the driver has requested', async ({ app, page }) => {
  await openOrder(app, '待审批');
  await expect(page.getByText('待审批退款')).toBeVisible();
  await app.trouble({ path: '/refund-confirm', code: '1', message: '账户余额不足' });
  await page.getByRole('button', { name: '确认退款' }).tap();
  await app.button('退款').tap();
  await expect(page.getByText('账户余额不足')).toBeVisible();
  await page.getByRole('button', { name: '取消退款' }).tap();
  await expect(page.getByText('取消退款成功')).toBeVisible();
  await expect(page.getByText('实收明细')).toBeVisible();
  await expect(page.getByRole('button', { name: '取消退款' })).toHaveCount(0);
});

test('shows the fees for platform goods that the site hands out', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('订单').tap();
  await page.getByRole('tab', { name: '供应链商品' }).tap();
  await page.getByRole('button', { name: '重负荷柴油机油 陕A2F903 已完成' }).first().tap();
  await expect(page.getByText('车辆养护/润滑油;18L;20W-50')).toBeVisible();
  await expect(page.getByText('实收金额¥64.00')).toBeVisible();
  await expect(page.getByText('工时费￥40.00')).toBeVisible();
  await expect(page.getByRole('button', { name: '发起退款' })).toHaveCount(0);
});

test("shows a shipper's waybills and the vehicle owner's phone number", async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('订单').tap();
  await app.trouble({ path: '/route/pledge-waybills', status: 502 });
  await page.getByRole('button', { name: '可预支运单' }).tap();
  await page.getByRole('button', { name: '加载失败，点击重试' }).tap();
  await expect(page.getByText('14387.50')).toBeVisible();
  await page.getByRole('button', { name: '全部货主' }).tap();
  await page.getByRole('button', { name: '关中粮油物流有限公司' }).tap();
  await expect(page.getByText('2520.00', { exact: true })).toBeVisible();
  await app.betweenTaps();
  await page.getByRole('button', { name: '西安市雁塔区 → 宝鸡市陈仓区' }).tap();
  await page.getByRole('button', { name: '可预支运单：1' }).first().tap();
  await expect(page.getByRole('dialog', { name: '查看运单' }).getByText('车主:')).toBeVisible();
  await expect(page.getByRole('button', { name: '拨打电话' })).toBeVisible();
});

test('loads more reviews on scrolling, and enlarges their pictures', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(app.button('订单')).toBeVisible();
  // The query string before the # is new, so the browser reloads the page.
  await page.goto(`${app.address}/?#/samples/reviews`);
  await page.getByRole('button', { name: '店铺分' }).tap();
  await expect(page.getByText('服务热情(14)')).toBeVisible();
  await expect(page.getByRole('article')).toHaveCount(20);
  await page.getByRole('article').last().scrollIntoViewIfNeeded();
  await expect(page.getByRole('article')).toHaveCount(40);
  await page.getByRole('button', { name: '图片2' }).last().tap();
  const viewer = page.getByRole('dialog', { name: '查看图片' });
  await expect(viewer.getByRole('img', { name: '图片2' })).toBeInViewport();
});
