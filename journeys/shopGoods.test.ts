import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

const goodsPath = '/site/api/site-mall-goods-skus';

const card = (page: Page, name: string) =>
  page.getByRole('article').filter({ has: page.getByRole('button', { name, exact: true }) });

async function openShop(app: App): Promise<void> {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('商品管理').tap();
  await expect(app.page.getByRole('article')).toHaveCount(20);
  await app.betweenTaps();
}

async function showInStore(app: App): Promise<void> {
  await app.button('销售中').tap();
  await app.button('库存中').tap();
  await expect(card(app.page, '挡风玻璃除冰剂')).toBeVisible();
}

/** Changes the goods as if a colleague did so on another phone. */
async function changeElsewhere(app: App, name: string, method: string, change = '', data?: object) {
  const list = `/platform/mall/site/api/page/condition/sites/${await app.siteId()}/site-mall-goods/site-mall-goods-skus`;
  for (const state of ['ONLINE', 'OFFLINE']) {
    const [goods] = (await app.elsewhere('POST', list, { state, goodsName: name })).list;
    if (!goods) continue;
    const path = `/platform/mall${goodsPath}/${goods.id}`;
    await app.elsewhere(method, path + change, { ...(await app.elsewhere('GET', path)), ...data });
  }
}

test('opens goods by a tap on their picture or a tag', async ({ app, page }) => {
  await openShop(app);
  const gloves = card(page, '牛皮电焊防护手套');
  for (const part of [gloves.locator('img').first(), gloves.getByText('劳保用品', { exact: true })]) {
    // Wait until the page takes taps.
    await gloves.getByRole('button', { name: '修改库存' }).tap({ trial: true });
    await part.scrollIntoViewIfNeeded();
    const { x = 0, y = 0, width = 0, height = 0 } = (await part.boundingBox()) ?? {};
    await page.touchscreen.tap(x + width / 2, y + height / 2);
    await expect(page.getByRole('heading', { name: '商品详情', level: 1 })).toBeVisible();
    await page.goBack();
  }
});

test('ignores the second tap of a double tap after a page change', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.tapQuickly(app.button('商品管理'));
  await showInStore(app);
  await card(page, '桶装饮用水').getByRole('button', { name: '编辑' }).tap();
  await page.getByRole('button', { name: /起购/ }).tap();
  await app.tapQuickly(app.button('下一步'));
  await expect(app.button(/^商品品类/)).toBeVisible();
});

test('goes back several pages when 返回 is tapped quickly', async ({ app, page }) => {
  await openShop(app);
  await app.button('牛皮电焊防护手套').tap();
  await expect(page.getByRole('heading', { name: '商品详情', level: 1 })).toBeVisible();
  await app.betweenTaps();
  await app.tapQuickly(app.button('返回'), 5);
  await expect(app.button('商品管理')).toBeVisible();
});

test('warns when the stock was changed on another device meanwhile', async ({ app, page }) => {
  await openShop(app);
  await page.getByLabel('商品内容').fill('雪梨');
  await page.keyboard.press('Enter');
  const pears = card(page, '冰糖雪梨');
  await expect(page.getByRole('article')).toHaveCount(1);
  await expect(pears).toContainText('库存 23');

  await pears.getByRole('button', { name: '修改库存' }).tap();
  const sheet = page.getByRole('dialog', { name: '修改库存' });
  await expect(app.button('确定')).toBeDisabled();
  await sheet.getByLabel('最新库存').fill('40');
  // A tap beside the sheet by mistake. The sheet takes no taps while it opens.
  await app.betweenTaps();
  await page.touchscreen.tap(180, 100);
  await changeElsewhere(app, '冰糖雪梨', 'PUT', '/stock', { stock: '23', currentStock: '5' });
  await app.button('确定').tap();
  await expect(page.getByRole('alertdialog', { name: '提示' })).toContainText(
    '库存已变为5箱，请核对后重新修改',
  );
  await app.button('好的').tap();
  await expect(sheet).toContainText('当前库存5');
  await expect(sheet.getByLabel('最新库存')).toHaveValue('40');

  await app.betweenTaps();
  await app.trouble({ path: `${goodsPath}/:id/stock`, drop: 'answered' });
  await app.button('确定').tap();
  await expect(page.getByText('修改成功')).toBeVisible();
  await expect(sheet).toHaveCount(0);
  await expect(pears).toContainText('库存 40');
});

test('keeps a price and stock changed elsewhere when saving a description', async ({ app, page }) => {
  await openShop(app);
  await showInStore(app);
  const kettle = card(page, '大容量保温水壶');
  await kettle.getByRole('button', { name: '编辑' }).tap();
  await expect(page.getByText('￥89')).toBeVisible();
  await changeElsewhere(app, '大容量保温水壶', 'PUT', '', { unitPrice: 109 });
  await changeElsewhere(app, '大容量保温水壶', 'PUT', '/stock', { stock: '6', currentStock: '11' });
  await page.getByText('文本', { exact: true }).tap();
  await page.getByLabel('商品详情介绍').fill('保温 24 小时');
  await app.button('保存').tap();
  await expect(page.getByText('保存成功')).toBeVisible();
  await expect(kettle).toContainText('¥109.00');
  await expect(kettle).toContainText('库存 11');
  await kettle.getByRole('button', { name: '编辑' }).tap();
  await expect(page.getByLabel('商品详情介绍')).toHaveValue('保温 24 小时');
});

test('keeps values that are missing in the newest record when saving', async ({ app, page }) => {
  await openShop(app);
  await showInStore(app);
  await app.button('大容量保温水壶').tap();
  await expect(page.getByRole('heading', { name: '商品详情', level: 1 })).toBeVisible();
  const read = page.waitForResponse(/site-mall-goods-skus\/\d+\?id=/);
  await app.button('编辑').last().tap();
  const { data: stored } = await (await read).json();
  const data = { unitPrice: 109 };
  await app.trouble({ path: `${goodsPath}/:id`, method: 'GET', code: '0', data });
  const change = page.waitForRequest((request) => request.method() === 'PUT');
  await app.button('保存').tap();
  expect({ ...stored, ...data }).toMatchObject((await change).postDataJSON());
  await expect(page.getByText('保存成功')).toBeVisible();
});

test('deletes only goods that are off sale, and puts others on sale', async ({ app, page }) => {
  await openShop(app);
  const gloves = card(page, '牛皮电焊防护手套');
  await expect(gloves.getByRole('button', { name: '删除' })).toBeDisabled();
  await expect(gloves.getByRole('button', { name: '编辑' })).toBeDisabled();
  await gloves.getByRole('button', { name: '下架' }).tap();
  await expect(page.getByText('下架成功')).toBeVisible();
  await expect(gloves).toHaveCount(0);

  await showInStore(app);
  await gloves.getByRole('button', { name: '删除' }).tap();
  await app.trouble({ path: `${goodsPath}/:id`, method: 'DELETE', drop: 'answered' });
  await app.button('确定').tap();
  await expect(page.getByText('删除成功')).toBeVisible();
  await expect(gloves).toHaveCount(0);

  const deicer = card(page, '挡风玻璃除冰剂');
  await app.trouble({ path: `${goodsPath}/:id/online`, code: '1', message: '商品审核中，暂不能上架' });
  await deicer.getByRole('button', { name: '上架' }).tap();
  await expect(page.getByText('商品审核中，暂不能上架')).toBeVisible();
  await app.betweenTaps();
  await deicer.getByRole('button', { name: '上架' }).tap();
  await expect(page.getByText('上架成功')).toBeVisible();
  await expect(deicer).toHaveCount(0);
});

test('shows all goods when the selected category no longer exists', async ({ app, page }) => {
  await page.clock.install();
  await openShop(app);
  const category = page.getByRole('button', { name: '灯具' });
  await app.button('全部品类').tap();
  await category.tap();
  await app.button('确定').tap();
  await expect(page.getByRole('article')).toHaveCount(1);
  await changeElsewhere(app, '挂车侧标志灯', 'DELETE');
  await changeElsewhere(app, '重卡前大灯灯泡', 'PUT', '/offline');
  await changeElsewhere(app, '重卡前大灯灯泡', 'DELETE');
  await app.leaveFor('10:00');
  await expect(app.button('全部品类')).toBeVisible();
  await expect(page.getByRole('article')).toHaveCount(20);
});

test('closes pages about goods that were deleted meanwhile', async ({ app, page }) => {
  await openShop(app);
  await showInStore(app);
  const lamp = card(page, '挂车侧标志灯');
  await changeElsewhere(app, '挂车侧标志灯', 'DELETE');
  await lamp.getByRole('button', { name: '编辑' }).tap();
  await expect(page.getByText('未找到该站点商品信息')).toBeVisible();
  await expect(lamp).toHaveCount(0);

  await app.button('大容量保温水壶').tap();
  await expect(page.getByText('¥89.00')).toBeVisible();
  await expect(page.getByText('到店自提/陕西省西安市雁塔区高新路88号')).toBeVisible();
  await changeElsewhere(app, '大容量保温水壶', 'DELETE');
  await app.button('编辑').last().tap();
  await expect(page.getByText('未找到该站点商品信息')).toBeVisible();
  await expect(page.getByText('剩余库存')).toHaveCount(0);
  await expect(card(page, '桶装饮用水')).toBeVisible();
  await expect(card(page, '大容量保温水壶')).toHaveCount(0);
});

test('restores edits after a restart, unless a colleague has changed the goods', async ({ app, page }) => {
  const restored = page.getByText('已恢复上次未提交的内容');
  const description = page.getByLabel('商品详情介绍');
  const water = card(page, '桶装饮用水');
  const restart = async () => {
    await page.reload();
    await app.button('我的').tap();
    await app.button('商品管理').tap();
    await showInStore(app);
    await water.getByRole('button', { name: '编辑' }).tap();
  };
  await openShop(app);
  await restart();
  await page.getByText('文本', { exact: true }).tap();
  await description.fill('满十桶送货');
  await restart();
  await expect(restored).toBeVisible();
  await expect(description).toHaveValue('满十桶送货');

  await changeElsewhere(app, '桶装饮用水', 'PUT', '', { stock: 7 });
  await restart();
  await expect(description).toHaveValue('满十桶送货');
  await expect(page.getByText('剩余库存7')).toBeVisible();

  await changeElsewhere(app, '桶装饮用水', 'PUT', '', { unitPrice: 31 });
  await restart();
  await expect(page.getByText('￥31')).toBeVisible();
  await expect(description).not.toHaveValue('满十桶送货');
  await expect(restored).toBeHidden();
});

test('saves restored goods with the text of the selected address', async ({ app, page }) => {
  const edit = async () => {
    await showInStore(app);
    await card(page, '桶装饮用水').getByRole('button', { name: '编辑' }).tap();
  };
  await openShop(app);
  const addressesPath = `/platform/mall/site/api/condition/sites/${await app.siteId()}/site-mall-addresses`;
  const [, warehouse, pickup] = await app.elsewhere('POST', addressesPath, {});
  await edit();
  await page.getByText('文本', { exact: true }).tap();
  await page.getByLabel('商品详情介绍').fill('满十桶送货');
  await page.getByRole('button', { name: /起购/ }).tap();
  await page.getByRole('button', { name: '配送方式与地址' }).last().tap();
  await page.getByText(pickup.address).tap();
  await app.button('确定').tap();

  await page.reload();
  await app.button('我的').tap();
  await app.button('商品管理').tap();
  await edit();
  await expect(page.getByText(pickup.address)).toBeVisible();
  const others = { siteMallAddressId: warehouse.id, sitMallAddressStr: warehouse.address };
  await changeElsewhere(app, '桶装饮用水', 'PUT', '', others);
  const change = page.waitForRequest((request) => request.method() === 'PUT');
  await app.button('保存').tap();
  expect((await change).postDataJSON()).toMatchObject({
    siteMallAddressId: pickup.id,
    sitMallAddressStr: `${pickup.region}/${pickup.address}`,
  });
});
