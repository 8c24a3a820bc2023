import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

/** The account balance and the freight due on the page 我的. */
const money = (page: Page) => page.getByText(/^(账户总余额|待结算预支运费总额)/).locator('..');
/** The label of each record ends with its time. */
const records = (page: Page) => page.getByRole('button', { name: /\d\d:\d\d:\d\d$/ });

test('adds an order and its refund to the balance and the records', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  const before = ['账户总余额(元)12,680.50', '待结算预支运费总额(元)8,200.00'];
  await expect(money(page)).toHaveText(before);

  await app.button('核销').tap();
  await page.getByLabel('核销券码').fill('88000001');
  await app.button('确认核销').tap();
  await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByText('核销成功')).toBeVisible();
  await page.goBack();
  // The driver has paid a part with freight that the site pays in advance.
  await expect(money(page)).toHaveText(['账户总余额(元)12,965.08', '待结算预支运费总额(元)8,319.82']);

  await app.button('收支记录').tap();
  await expect(records(page).first()).toContainText('商品收入（预支运费）+119.82');
  await expect(records(page).nth(1)).toContainText('商品收入+284.58');
  await records(page).first().tap();
  await expect(page.getByText('+119.82')).toBeVisible();
  await expect(page.getByText('￥399.40（预支运费￥119.82）')).toBeVisible();
  await page.goBack();
  await page.goBack();

  await app.button('订单').tap();
  const newest = page.getByRole('article').first();
  await newest.getByRole('button', { name: /已完成$/ }).tap();
  await app.button('发起退款').tap();
  await app.button('退款').tap();
  await expect(page.getByText('退款成功')).toBeVisible();
  await page.goBack();
  await app.button('我的').tap();
  await expect(money(page)).toHaveText(before);
  await app.button('收支记录').tap();
  await records(page).filter({ hasText: '订单退款284.58' }).tap();
  await expect(page.getByText('¥284.58')).toBeVisible();
});

test('filters records and totals by type and period, despite late responses', async ({ app, page }) => {
  const now = new Date();
  const day = now.toLocaleDateString('sv-SE');
  const lastMonth = new Date(now.getFullYear(), now.getMonth() - 1);
  const monthText = (date: Date) =>
    `${date.getFullYear()}年${String(date.getMonth() + 1).padStart(2, '0')}月`;
  const period = (text: string) => page.getByRole('button', { name: text, exact: true });
  const sheet = page.getByRole('dialog', { name: '选择时间' });
  const noIncome = page.getByText('收入:￥0.00');

  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.trouble({ path: '/digital-accounts/trade-record', drop: true });
  await app.button('收支记录').tap();
  await page.getByRole('button', { name: '加载失败，点击重试' }).tap();
  await expect(records(page).first()).toBeVisible();
  await expect(noIncome).toHaveCount(0);

  // The responses for the new month arrive after the user has switched to the withdrawals.
  for (const path of ['/digital-accounts/trade-record', '/trade-record/statistics']) {
    await app.trouble({ path, delay: 1500 });
  }
  const pending = page.waitForResponse(
    (response) =>
      response.url().endsWith('/statistics') && !!response.request().postData()?.includes('MARKET_ORDER'),
  );
  await period(monthText(now)).tap();
  for (const text of [`${lastMonth.getFullYear()}年`, `${lastMonth.getMonth() + 1}月`]) {
    const row = sheet.getByRole('option', { name: text, exact: true });
    await row.tap();
    await expect(row).toHaveAttribute('aria-selected', 'true');
  }
  await sheet.getByRole('button', { name: '确定' }).tap();
  await expect(period(monthText(lastMonth))).toBeVisible();
  await app.button('收支类型').tap();
  await app.button('提现').tap();
  await pending;
  await expect(noIncome).toBeVisible();
  await expect(records(page).first()).toBeVisible();
  await expect(records(page).filter({ hasNotText: /^提现（/ })).toHaveCount(0);

  await period(monthText(lastMonth)).tap();
  await sheet.getByRole('tab', { name: '自定义时间' }).tap();
  await sheet.getByRole('button', { name: '下一步' }).tap();
  await app.betweenTaps();
  await sheet.getByRole('button', { name: '确定' }).tap();
  await period(`${day}至${day}`).tap();
  await sheet.getByRole('tab', { name: '自定义时间' }).tap();
  await sheet.getByRole('button', { name: '重置' }).tap();
  await expect(period(monthText(now))).toBeVisible();
});
