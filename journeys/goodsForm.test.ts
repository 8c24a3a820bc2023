import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { type App, expect, test } from './app.ts';

// For the map on which addresses are selected.
test.use({ permissions: ['geolocation'], geolocation: { latitude: 34.262, longitude: 108.9423 } });

const skuPath = '/site/api/site-mall-goods-skus';

const cards = (page: Page, text?: string) => page.getByRole('article').filter({ hasText: text });

async function openShop({ app, page }: { app: App; page: Page }): Promise<void> {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('商品管理').tap();
  await expect(cards(page).first()).toBeVisible();
}

async function addPicture(page: Page): Promise<void> {
  const buffer = await sharp({ create: { width: 40, height: 40, channels: 3, background: 'tan' } })
    .png()
    .toBuffer();
  await page.getByRole('button', { name: '添加商品图片' }).last().tap();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: '从手机相册选择' }).tap();
  await (await chooser).setFiles({ name: '机油.png', mimeType: 'image/png', buffer });
}

test('publishes new goods once although requests fail and a response gets lost', async ({ app, page }) => {
  const sheet = page.getByRole('dialog', { name: '商品信息' });
  const choose = async (name: string, value: string) => {
    await sheet.getByRole('button', { name }).tap();
    await page.getByRole('option', { name: value, exact: true }).tap();
    await app.button('确定').tap();
    await expect(sheet.getByRole('button', { name })).toHaveText(value);
  };
  await openShop({ app, page });
  await app.button('添加商品').tap();
  await app.button('上架').tap();
  await expect(page.getByText('请完善商品内容，才能发布')).toBeVisible();

  await app.trouble({ path: '/file/uploadFile', code: '1' });
  await addPicture(page);
  await expect(page.getByText('上传图片失败，请重新上传')).toBeVisible();
  await addPicture(page);
  await expect(app.button('删除商品图片1')).toBeVisible();

  // The categories are prefetched. If that fails, the tap requests them again.
  const categories = page.waitForResponse(/mall-goods-category/);
  await app.trouble({ path: '/mall-goods-category', status: 502 });
  await page.getByText('请输入商品名称').tap();
  await (await categories).finished();
  await sheet.getByLabel('商品名称').fill('重卡长效机油');
  await expect(page.getByText('无效请求')).toHaveCount(0);
  await sheet.getByLabel('商品售价').fill('398.5');
  await sheet.getByLabel('剩余库存').fill('60');
  await sheet.getByLabel('计量单位').fill('罐子');
  await expect(sheet.getByText('未匹配到该单位')).toBeVisible();
  await sheet.getByRole('button', { name: '配送方式与地址' }).tap();
  await app.swipe(page.getByText('丈八东路27号'), 0, -200);
  await expect(sheet.locator('label').last()).toBeInViewport({ ratio: 1 });
  await page.getByText('丈八东路27号').tap();
  await sheet.getByRole('button', { name: '确定' }).tap();
  await expect(sheet.getByLabel('商品售价')).toHaveValue('398.5');
  await sheet.getByLabel('计量单位').fill('');
  await sheet.getByLabel('计量单位').pressSequentially('桶');
  await app.button('下一步').tap();

  await app.button(/^商品品类/).tap();
  await app.button('润滑油').tap();
  await app.button('关闭').last().tap();
  await choose('容量', '200L');
  await choose('粘度', '80W-90');
  await app.button('下一步').tap();
  await expect(page.getByText('平台商品库暂无该规格的商品')).toBeVisible();
  await app.button('取消').tap();
  // The last step can be opened without searching the catalogue. If the goods aren't found there, the user
  // has to select other values.
  await sheet.getByRole('button', { name: '配送方式与地址' }).tap();
  await app.button('确定').tap();
  await expect(page.getByText('平台商品库暂无该规格的商品')).toBeVisible();
  await app.button('取消').tap();
  await choose('粘度', '15W-40');
  await sheet.getByRole('button', { name: '配送方式与地址' }).tap();
  await app.button('确定').tap();
  await expect(page.getByText('容量/200L 粘度/15W-40')).toBeVisible();
  await page.getByLabel('商品详情介绍').fill('到店免费更换');

  await app.betweenTaps();
  await app.trouble({ path: skuPath, method: 'POST', code: '1', message: '商品正在审核' });
  await app.button('上架').tap();
  await expect(page.getByText('商品正在审核')).toBeVisible();
  await app.betweenTaps();
  await app.trouble({ path: skuPath, method: 'POST', drop: 'answered' });
  await app.button('上架').dblclick();
  await expect(page.getByText('添加成功')).toBeVisible();
  await expect(cards(page, '重卡长效机油')).toHaveCount(1);
  await expect(cards(page).first()).toContainText('¥398.50');
  await expect(cards(page).first()).toContainText('库存 60');
});

test('keeps edits to existing goods until they are saved', async ({ app, page }) => {
  const sheet = page.getByRole('dialog', { name: '商品信息' });
  const water = cards(page, '桶装饮用水');
  const dialog = page.getByRole('alertdialog', { name: '提示' });
  await openShop({ app, page });
  await app.button('销售中').tap();
  await app.button('库存中').tap();
  await app.betweenTaps();
  await water.getByRole('button', { name: '桶装饮用水' }).tap();
  await expect(page.getByText('规格/4.5L×4桶').last()).toBeVisible();
  await app.button('编辑').last().tap();

  await page.getByRole('button', { name: /起购.*桶装饮用水/ }).tap();
  await sheet.getByLabel('商品售价').fill('28.8');
  await sheet.getByRole('button', { name: '商品规格参数' }).tap();
  await expect(sheet.getByRole('button', { name: '商品品类' })).toBeDisabled();
  await expect(sheet.getByRole('button', { name: '规格 4.5L×4桶' })).toBeDisabled();
  await sheet.getByRole('button', { name: '配送方式与地址' }).tap();

  // After an address is deleted, the goods have none.
  const address = sheet.locator('label').filter({ hasText: '郭杜街道' });
  await address.tap();
  await address.getByRole('button', { name: '删除' }).tap();
  await app.button('确定').last().tap();
  await expect(address).toHaveCount(0);
  await sheet.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('请选择提货地址')).toBeVisible();
  await app.button('关闭').tap();
  await expect(page.getByText('￥28.8')).toBeVisible();
  await page.getByText('请选择配送方式与地址').tap();
  await app.button('+ 新增地址').tap();
  await page.getByLabel('搜索详细地址').fill('钟楼');
  await page.getByText('钟楼').first().tap();
  await page.getByRole('region', { name: '已选地址' }).getByRole('button', { name: '确定' }).tap();
  await sheet.getByText('钟楼').tap();
  await sheet.getByRole('button', { name: '确定' }).tap();

  await page.getByText('图片', { exact: true }).tap();
  await addPicture(page);
  await expect(app.button('删除详情图片1')).toBeVisible();
  await page.goBack();
  await expect(dialog).toContainText('确定退出吗？商品信息还未保存！');
  await dialog.getByRole('button', { name: '取消' }).tap();
  await app.button('返回').tap();
  await expect(dialog).toContainText('确定退出吗？商品信息还未保存！');
  await dialog.getByRole('button', { name: '取消' }).tap();
  await app.button('保存').tap();
  await expect(page.getByText('保存成功')).toBeVisible();
  await expect(water).toContainText('¥28.80');

  await water.getByRole('button', { name: '编辑' }).tap();
  await expect(app.button('删除详情图片1')).toBeVisible();
  await page.getByText('文本', { exact: true }).tap();
  await expect(page.getByLabel('商品详情介绍')).toHaveValue('');
});

test('adds new goods once when the first outcome is unknown', async ({ app, page }) => {
  await page.clock.install();
  await openShop({ app, page });
  await app.button('添加商品').tap();
  await addPicture(page);
  const sheet = page.getByRole('dialog', { name: '商品信息' });
  await page.getByText('请输入商品名称').tap();
  await sheet.getByLabel('商品名称').fill('重卡长效机油');
  await sheet.getByLabel('商品售价').fill('398.5');
  await sheet.getByLabel('剩余库存').fill('60');
  await sheet.getByLabel('计量单位').fill('桶');
  await app.button('下一步').tap();
  await app.button(/^商品品类/).tap();
  await app.button('润滑油').tap();
  await app.button('确定').tap();
  for (const [name, value] of [
    ['容量', '200L'],
    ['粘度', '15W-40'],
  ] as const) {
    await sheet.getByRole('button', { name }).tap();
    await page.getByRole('option', { name: value, exact: true }).tap();
    await app.button('确定').tap();
  }
  await app.betweenTaps();
  await app.button('下一步').tap();
  await page.getByText('丈八东路27号').tap();
  await app.button('确定').tap();
  await page.getByLabel('商品详情介绍').fill('到店免费更换');
  await app.betweenTaps();

  await app.trouble({ path: skuPath, method: 'POST', drop: 'answered' });
  await app.trouble({ path: '/site-mall-goods-skus', method: 'POST', status: 502, times: 'always' });
  await app.button('上架').tap();
  await expect(page.getByText('正在确认结果')).toBeVisible();
  await page.clock.fastForward('02:10');
  await expect(page.getByText('暂时无法确认操作是否完成')).toBeVisible();
  await app.endTrouble();

  await page.getByText('￥398.5').tap();
  await sheet.getByLabel('商品名称').fill('长效机油');
  await sheet.getByLabel('商品售价').fill('378');
  await app.button('下一步').tap();
  await app.button('关闭').tap();
  await app.button('上架').tap();
  await expect(page.getByText('上次提交的内容已添加，本次修改未保存，请核对')).toBeVisible();
  await expect(cards(page, '长效机油')).toHaveCount(1);
  await expect(cards(page).first()).toContainText('¥398.50');
});
