import { expect, test } from './app.ts';

test('refetches all pages the next morning, and keeps typed text', async ({ app, page, context }) => {
  const today = page.getByLabel('今日经营');
  await page.clock.install();
  await app.open();
  await app.signIn('13800000001');
  await expect(today).toContainText(/今日收入\(元\)[\d,]+\.\d\d订单数\(单\)\d/);
  await context.setOffline(true);
  await app.leaveFor('14:00:00');
  await expect(today).toHaveText('今日收入(元)--订单数(单)--');
  await expect(page.getByLabel('商品价格')).toContainText('今日销量--L');
  await context.setOffline(false);
  await expect(today).toHaveText('今日收入(元)0订单数(单)0');

  await app.button('我的').tap();
  await app.button('提现').tap();
  const wallet = page.getByText('可提现金额');
  const amount = page.getByRole('textbox', { name: '提现金额' });
  await expect(wallet).toHaveText(/12,680\.50/);
  await amount.fill('800');
  await app.writeOffElsewhere('88000001');
  // As long as taking a photo takes.
  await app.leaveFor('00:30');
  await page.waitForTimeout(500);
  expect(await wallet.innerText()).toContain('12,680.50');

  await app.leaveFor('10:00');
  await expect(wallet).toHaveText(/12,965\.08/);
  await expect(amount).toHaveValue('800');
});

test('refreshes the balance when returning from the withdrawal page', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  const balance = page.getByText(/账户总余额\(元\)/).locator('..');
  await expect(balance).toHaveText(/12,680\.50/);
  await app.writeOffElsewhere('88000001');
  await app.button('提现').tap();
  await expect(page.getByText('可提现金额12,965.08')).toBeVisible();
  await page.goBack();
  await expect(balance).toHaveText(/12,965\.08/);
});

test('reloads the order list after an absence, although a page had failed', async ({ app, page }) => {
  await page.clock.install();
  await app.open();
  await app.signIn('13800000001');
  await app.button('订单').tap();
  const orders = page.getByRole('article');
  await expect(orders).toHaveCount(10);
  await app.trouble({ path: '/orders', drop: true });
  await orders.last().scrollIntoViewIfNeeded();
  await expect(page.getByText('加载失败，点击重试')).toBeVisible();
  const newest = (await orders.first().textContent()) ?? '';
  await app.newOrders();
  await app.leaveFor('10:00');
  await expect(orders.first()).not.toHaveText(newest);
});

test('shows a price that a colleague has changed behind an open page', async ({ app, page }) => {
  const change = page.waitForRequest(/edit-market-price/);
  const prices = page.getByRole('region', { name: '商品价格' });
  await app.open();
  await app.signIn('13800000001');
  await prices.getByRole('button', { name: '6.86' }).tap();
  await page.getByRole('textbox', { name: '挂牌价' }).fill('6.90');
  await app.button('保存').tap();
  await expect(prices).toContainText('¥6.90/L');

  await app.button('发布营销').tap();
  await expect(page.getByLabel('营销内容')).toBeVisible();
  const sent = await change;
  await app.elsewhere('PUT', sent.url(), { ...sent.postDataJSON(), marketPrice: '6.95' });
  await page.goBack();
  await expect(prices).toContainText('¥6.95/L');
});
