import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

const form = (page: Page) => page.getByRole('dialog', { name: '添加入库记录' });
const save = (page: Page) => form(page).getByRole('button', { name: '确认添加' });

async function enterPurchase(page: Page) {
  await page.getByRole('button', { name: '添加入库记录' }).tap();
  await form(page).getByLabel('入库量').fill('1200');
  await form(page).getByLabel('采购金额').fill('7536.5');
  await expect(save(page)).toBeDisabled();
  await form(page).getByRole('button', { name: '购油时间' }).tap();
  await page.getByRole('button', { name: '确认', exact: true }).tap();
  await expect(save(page)).toBeEnabled();
}

test.beforeEach(async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '库存管理' }).tap();
  await expect(page.getByText('5400.00L')).toBeVisible();
});

test('adds a fuel purchase with its receipt, and raises the stock', async ({ app, page }) => {
  await enterPurchase(page);
  await app.trouble({ path: '/file/uploadFile', delay: 1500 });
  await form(page).getByRole('button', { name: '上传购油凭证' }).tap();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: '从手机相册选择' }).tap();
  await (await chooser).setFiles('local-platform/pictures/site.svg');
  await expect(page.getByText('图片上传中…')).toBeVisible();
  await expect(save(page)).toBeDisabled();
  const request = page.waitForRequest((one) => /sites\/\d+\/purchase-oil$/.test(one.url()));
  await save(page).tap();
  expect((await request).postDataJSON().purchasePicture).toMatch(/^\d{19}$/);
  await expect(page.getByText('添加成功')).toBeVisible();
  await expect(form(page)).toHaveCount(0);
  await expect(page.getByText('6600.00L')).toBeVisible();
  await expect(page.getByText('¥7536.50')).toBeVisible();

  await page.goBack();
  await expect(page.getByText('柴油 1.81千L')).toBeVisible();
  await expect(page.getByText('您当前库存不足')).toHaveCount(0);
  // A driver redeems an order of 60 l.
  await page.getByRole('button', { name: '核销' }).tap();
  await page.getByRole('textbox').fill('88000001');
  await page.getByRole('button', { name: '确认核销' }).tap();
  await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByText('核销成功')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('柴油 1.75千L')).toBeVisible();
});

test('adds a purchase once when the response gets lost', async ({ app, page }) => {
  // The form requests the category when it opens, and again if that has failed.
  await app.trouble({ path: '/condition/categories', code: '1', message: '系统繁忙', times: 2 });
  await enterPurchase(page);
  await save(page).tap();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await expect(page.getByText('系统繁忙')).toHaveCount(0);
  // Adding a purchase also works if the platform has no such category.
  await app.trouble({ path: '/condition/categories', code: '0', data: { list: [] } });
  await app.trouble({ path: '/api/sites/:id/purchase-oil', drop: 'answered' });
  await save(page).tap();
  await expect(page.getByText('添加成功')).toBeVisible();
  await expect(page.getByText('6600.00L')).toBeVisible();
  await expect(page.getByText('¥7536.50')).toHaveCount(1);
});

test("doesn't add an edited purchase again if the first was saved", async ({ app, page }) => {
  await page.clock.install();
  await enterPurchase(page);
  await app.trouble({ path: '/condition/sites/:id/purchase-oil', status: 502, times: 'always' });
  await app.trouble({ path: '/api/sites/:id/purchase-oil', drop: 'answered' });
  await save(page).tap();
  await expect(page.getByText('正在确认结果')).toBeVisible();
  await page.clock.fastForward('02:10');
  await expect(page.getByText('暂时无法确认操作是否完成')).toBeVisible();
  await app.endTrouble();
  await form(page).getByLabel('采购金额').fill('7500');
  await save(page).tap();
  await expect(page.getByText('上次提交的入库记录已添加，本次修改未保存')).toBeVisible();
  await expect(page.getByText('6600.00L')).toBeVisible();
});

test("doesn't restore a purchase that was sent before a restart", async ({ app, page }) => {
  await enterPurchase(page);
  await app.trouble({ path: '/condition/sites/:id/purchase-oil', status: 502, times: 'always' });
  await app.trouble({ path: '/api/sites/:id/purchase-oil', drop: 'answered' });
  await save(page).tap();
  await expect(page.getByText('正在确认结果')).toBeVisible();
  await app.endTrouble();
  await page.reload();
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '库存管理' }).tap();
  await expect(page.getByText('¥7536.50')).toHaveCount(1);
  await page.getByRole('button', { name: '添加入库记录' }).tap();
  await expect(form(page).getByLabel('入库量')).toHaveValue('');
});

test('lists stock changes without categories, and filters shop goods by category', async ({ app, page }) => {
  await page.goBack();
  await app.trouble({ path: '/condition/categories', status: 502, times: 'always' });
  await page.getByRole('button', { name: '库存记录' }).tap();
  await expect(page.getByText('5400.00L')).toBeVisible();
  await expect(page.getByText('入库量：600.00L').first()).toBeVisible();
  // Wait for the transition, because the page ignores touches until then.
  await page.waitForTimeout(1000);
  const finger = await page.context().newCDPSession(page);
  await finger.send('Input.synthesizeScrollGesture', { x: 300, y: 400, xDistance: -250 });
  const pane = page.getByRole('tabpanel', { name: '商务商品' });
  await expect(pane).toBeInViewport({ ratio: 0.99 });
  const changes = pane.getByRole('article');
  await expect(changes.filter({ hasText: '商品购买' }).first()).toBeVisible();
  await page.getByRole('button', { name: '全部品类' }).tap();
  await page.getByRole('button', { name: '润滑油' }).tap();
  await expect(changes.first()).toContainText('车辆养护/润滑油');
  await expect(changes.filter({ hasNotText: '润滑油' })).toHaveCount(0);

  // The service has no filter for packages and returns all goods.
  await page.getByRole('tab', { name: '套餐商品' }).tap();
  const packages = page.getByRole('tabpanel', { name: '套餐商品' });
  await expect(packages).toBeInViewport({ ratio: 0.99 });
  const response = page.waitForResponse(/stock-detail/);
  await page.mouse.move(180, 300);
  await page.mouse.down();
  await page.mouse.move(180, 600, { steps: 5 });
  await page.mouse.up();
  await response;
  await expect(packages.getByText('加载完成')).toBeVisible();
  await expect(packages.getByText('暂无记录')).toBeVisible();
});
