import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

const settingsPath = '/site-goods/site-goods-spu/site-goods-skus/:id';
const promotionsPath = '/site-goods-skus/:skuId/site-goods-sku-promotion-prices';

const prices = (page: Page) => page.getByRole('region', { name: '商品价格' });

/** Returns a date as "yyyy-MM-dd". */
const dayAfter = (days: number) => {
  const date = new Date();
  date.setDate(date.getDate() + days);
  return date.toLocaleDateString('sv');
};

const confirm = (page: Page, message: string) =>
  page.getByRole('alertdialog').filter({ hasText: message }).getByRole('button', { name: '确定' }).tap();

async function openListingPrice(app: App) {
  await app.open();
  await app.signIn('13800000001');
  await prices(app.page).getByRole('button', { name: '6.86' }).tap();
  const sheet = app.page.getByRole('dialog', { name: '设置挂牌价' });
  const price = sheet.getByRole('textbox', { name: '挂牌价' });
  // Wait for the price, because text typed before it arrives would end up behind it.
  await expect(price).toHaveValue('6.86');
  return { sheet, price };
}

async function openPromotions(app: App) {
  await app.open();
  await app.signIn('13800000001');
  await app.button('设置优惠').tap();
  return app.page.getByRole('dialog', { name: '优惠设置' });
}

test('shows a new listing price after a lost response', async ({ app, page }) => {
  const { sheet, price } = await openListingPrice(app);
  await expect(sheet).toContainText('丈八东路加油站');
  await price.fill('');
  await expect(app.button('保存')).toBeDisabled();
  await price.fill('0');
  await app.button('保存').tap();
  await expect(page.getByRole('alertdialog')).toContainText('挂牌价有误');
  await app.button('我知道了').tap();

  await price.fill('6.95');
  await app.trouble({ path: '/edit-market-price', drop: 'answered' });
  await app.button('保存').tap();
  await expect(page.getByText('价格修改成功')).toBeVisible();
  await expect(sheet).toHaveCount(0);
  await expect(prices(page)).toContainText('¥6.95/L');
  await expect(prices(page).getByRole('img', { name: '上涨' })).toBeVisible();
});

test("doesn't overwrite a listing price that a colleague has changed meanwhile", async ({ app, page }) => {
  const change = page.waitForRequest(/edit-market-price/);
  const { sheet, price } = await openListingPrice(app);
  await price.fill('6.90');
  await app.button('保存').tap();
  const sent = await change;
  const setElsewhere = (marketPrice: string) =>
    app.elsewhere('PUT', sent.url(), { ...sent.postDataJSON(), marketPrice });

  await prices(page).getByRole('button', { name: '6.90' }).tap();
  await expect(price).toHaveValue('6.90');
  await setElsewhere('6.95');
  await app.button('保存').tap();
  await expect(page.getByText('挂牌价已被他人修改')).toBeVisible();
  await expect(price).toHaveValue('6.95');
  await app.button('关闭').tap();
  await prices(page).getByRole('button', { name: '6.95' }).tap();
  await expect(price).toHaveValue('6.95');
  await app.button('保存').tap();
  await expect(page.getByText('价格修改成功')).toBeVisible();
  await expect(sheet).toHaveCount(0);

  await setElsewhere('7.05');
  await app.button('设置优惠').tap();
  await expect(page.getByRole('dialog', { name: '优惠设置' })).toContainText('当前挂牌价: 7.05元/L');
});

test("doesn't apply an older price after a newer one", async ({ app, page }) => {
  const { sheet, price } = await openListingPrice(app);
  await price.fill('6.95');
  await app.trouble({ path: '/edit-market-price', delay: 5000 });
  await app.button('保存').tap();
  await expect(page.getByRole('status', { name: '加载中' })).toBeVisible();
  await page.goBack();
  await app.button('关闭').tap();
  await prices(page).getByRole('button', { name: '6.86' }).tap();
  // Choose the same goods from the catalogue, where they have a different ID.
  await sheet.getByRole('button', { name: '0#柴油' }).tap();
  await page.getByRole('dialog', { name: '选择商品' }).getByRole('button').first().tap();
  await expect(price).toHaveValue('6.86');
  await price.fill('7.05');
  await app.betweenTaps();
  await app.button('保存').tap();
  await expect(page.getByText('正在处理，请稍候')).toBeVisible();
  await expect(page.getByText('价格修改成功')).toBeVisible();
  await app.button('保存').tap();
  await expect(sheet).toHaveCount(0);
  await expect(prices(page)).toContainText('¥7.05/L');
});

test("never shows the previous product's price after switching", async ({ app, page }) => {
  const { sheet, price } = await openListingPrice(app);
  await price.fill('6.66');
  await app.trouble({ path: settingsPath, code: '1' });
  await sheet.getByRole('button', { name: '0#柴油' }).tap();
  await app.button('-10#柴油').tap();
  await expect(sheet.getByText('点击重试')).toBeVisible();
  await expect(price).toHaveValue('');
  await expect(app.button('保存')).toBeDisabled();
  await sheet.getByText('点击重试').tap();
  await expect(price).toHaveValue('7.32');

  // The response for LNG arrives after the user has gone back to diesel.
  await app.trouble({ path: settingsPath, delay: 2000 });
  await sheet.getByRole('button', { name: '-10#柴油' }).tap();
  await app.button('LNG').tap();
  await expect(price).toHaveValue('');
  await sheet.getByRole('button', { name: 'LNG' }).tap();
  await app.button('-10#柴油').tap();
  await expect(price).toHaveValue('7.32');
  await page.waitForTimeout(2000);
  await expect(price).toHaveValue('7.32');
});

test('replaces a running discount by one for some days, and ends it', async ({ app, page }) => {
  const sheet = await openPromotions(app);
  await app.button('保存').tap();
  await expect(page.getByText('请选择优惠期限', { exact: true }).last()).toBeVisible();
  await sheet.getByRole('textbox', { name: '优惠金额' }).fill('0.30');
  await sheet.getByRole('button', { name: '优惠期限' }).tap();
  // Each tab keeps its own choice. The visible tab counts.
  const nextYear = page.getByRole('option', { name: `${new Date().getFullYear() + 1}年` });
  await nextYear.tap();
  await page.getByRole('tab', { name: '选持续时间' }).tap();
  await page.getByRole('option', { name: '15天' }).tap();
  await page.getByRole('tab', { name: '选截止日期' }).tap();
  await expect(nextYear).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('tab', { name: '选持续时间' }).tap();
  await expect(page.getByRole('option', { name: '15天' })).toHaveAttribute('aria-selected', 'true');
  await app.button('确定').tap();

  await app.betweenTaps();
  await app.button('保存').tap();
  // Impatient taps must not confirm the next dialog, which has its buttons in the same place.
  await app.tapQuickly(page.getByRole('alertdialog').getByRole('button', { name: '确定' }), 4);
  await expect(page.getByText('0#柴油已有生效中的优惠')).toBeVisible();
  await app.trouble({ path: promotionsPath, drop: 'answered' });
  await app.betweenTaps();
  await confirm(page, '是否替换？');
  await expect(page.getByText('保存成功')).toBeVisible();
  await expect(sheet).toHaveCount(0);
  await expect(page.getByText('￥6.56/L')).toBeVisible();

  await app.button('设置优惠').tap();
  await page.getByRole('tab', { name: '历史优惠' }).tap();
  const newest = sheet.getByRole('article').first();
  await expect(newest).toContainText('¥0.30/L');
  await expect(newest).toContainText('14天23:59');
  await newest.getByRole('button', { name: '失效' }).tap();
  await confirm(page, '确认将该优惠失效？');
  await expect(page.getByText('失效成功')).toBeVisible();
  await expect(newest).toContainText('已完成');
  const count = await sheet.getByRole('article').count();
  await newest.getByRole('button', { name: '删除' }).tap();
  await confirm(page, '确认将该优惠记录删除？');
  await expect(sheet.getByRole('article')).toHaveCount(count - 1);
});

test('updates the last day of a discount after midnight', async ({ app, page }) => {
  await page.clock.install();
  const sheet = await openPromotions(app);
  await sheet.getByRole('button', { name: '优惠期限' }).tap();
  await page.getByRole('tab', { name: '选持续时间' }).tap();
  await app.button('确定').tap();
  const period = sheet.getByRole('button', { name: '优惠期限' });
  await expect(period).toContainText(`截止${dayAfter(7)}`);
  await app.leaveFor('14:00:00');
  await expect(period).toContainText(`截止${dayAfter(8)}`);
});

test('ends a discount for other goods after the chosen day', async ({ app, page }) => {
  const sheet = await openPromotions(app);
  await expect(sheet).toContainText('当前挂牌价: 6.86元/L');
  await sheet.getByRole('button', { name: '商品品类' }).tap();
  await app.button('LNG').tap();
  await expect(sheet).toContainText('当前挂牌价: 4.98元/kg');
  await sheet.getByRole('textbox', { name: '优惠金额' }).fill('0.2');
  await sheet.getByRole('button', { name: '优惠期限' }).tap();
  await app.button('确定').tap();
  await app.button('保存').tap();
  await confirm(page, '确认保存该优惠设置？');
  await expect(page.getByText('保存成功')).toBeVisible();

  await app.button('设置优惠').tap();
  await page.getByRole('tab', { name: '历史优惠' }).tap();
  const newest = sheet.getByRole('article').first();
  await expect(newest).toContainText('¥4.78/kg');
  await expect(newest).toContainText('生效中');
});
