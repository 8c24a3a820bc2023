/*
 * Ends the app in the middle of a form and checks what is restored when the user returns. Setting
 * `phone.isShortOfMemory` before taking a photo makes the app restart, and `page.reload` does the
 * same without a photo. The home page appearing again is the sign to go on. The tests also check
 * the reverse: discarded, submitted or empty forms must not come back.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import type { App } from './app.ts';
import { expect, test } from './phone.ts';

const restored = '已恢复上次未提交的内容';

test.beforeEach(async ({ app, phone }) => {
  const create = { width: 60, height: 40, channels: 3 as const, background: 'tan' };
  // The image that the simulated phone delivers as a photo, made here so that no file is needed.
  phone.picture = await sharp({ create }).jpeg().toBuffer();
  await app.open();
  await app.signIn('13800000001');
});

async function openShop(app: App): Promise<void> {
  await app.button('我的').tap();
  await app.button('商品管理').tap();
}

/** Waits for the home page, which shows that the app has restarted. */
const restart = (page: Page) => expect(page.getByText('站点核销榜')).toBeVisible();

test('restores new goods and their photo after the app was killed', async ({ app, page, phone }) => {
  const sheet = page.getByRole('dialog', { name: '商品信息' });
  await openShop(app);
  await app.button('添加商品').tap();
  await page.getByText('请输入商品名称').tap();
  await sheet.getByLabel('商品名称').fill('重卡长效机油');
  await app.button('关闭').tap();
  await page.getByLabel('商品详情介绍').fill('到店免费更换');
  // Closes the keyboard, so that the page moves down again.
  await page.getByText('商品详情', { exact: true }).tap();
  // Has to be set before the photo is requested, because the app is ended while the camera is
  // open.
  phone.isShortOfMemory = true;
  await app.button('添加商品图片').tap();
  await app.button('拍照').tap();
  await restart(page);

  await openShop(app);
  await app.button('添加商品').tap();
  await expect(page.getByText(restored)).toBeVisible();
  await expect(page.getByAltText('商品图片1')).toBeVisible();
  // The restored photo must also finish uploading, not just be shown.
  await expect(page.getByText('图片上传中…')).toBeHidden();
  await expect(page.getByLabel('商品详情介绍')).toHaveValue('到店免费更换');
  await page.getByText('请输入商品名称').tap();
  await expect(sheet.getByLabel('商品名称')).toHaveValue('重卡长效机油');
  await app.button('关闭').tap();

  await app.button('返回').tap();
  // Confirms leaving the form. This discards the draft, so the next form has to be empty.
  await app.button('确定').tap();
  await app.button('添加商品').tap();
  await expect(page.getByLabel('商品详情介绍')).toHaveValue('');
  await expect(page.getByAltText('商品图片1')).toBeHidden();
});

test("doesn't claim to have restored an empty goods form", async ({ app, page, phone }) => {
  await openShop(app);
  await app.button('添加商品').tap();
  await page.getByText('图片', { exact: true }).tap();
  // Wait until the choice is stored. After an earlier reload there would be nothing to restore,
  // and the test would pass without checking anything.
  await expect.poll(() => [...phone.preferences.values()].join()).toContain('"isDescribedByText":false');
  await page.reload();
  await openShop(app);
  await app.button('添加商品').tap();
  // The choice itself does come back, but it isn't content worth a notice.
  await expect(page.getByRole('radio', { name: '图片' })).toBeChecked();
  // A notice could still appear a moment later, so give it time before counting once.
  await page.waitForTimeout(300);
  expect(await page.getByText(restored).count()).toBe(0);
});

for (const system of ['android', 'ios'] as const) {
  test.describe(system, () => {
    test.use({ system });

    test('restores a purchase after a restart and a new login', async ({ app, page, phone }) => {
      const form = page.getByRole('dialog', { name: '添加入库记录' });
      const open = async () => {
        await app.button('我的').tap();
        await app.button('库存管理').tap();
        await app.button('添加入库记录').tap();
      };
      await open();
      await form.getByLabel('入库量').fill('1200');
      await form.getByLabel('采购金额').fill('7536.5');
      // Closes the keyboard, which covers the buttons below.
      await form.getByText('商品名称').tap();
      phone.isShortOfMemory = true;
      await app.button('上传购油凭证').tap();
      await app.button('拍照').tap();
      await restart(page);

      await open();
      await expect(page.getByText(restored)).toBeVisible();
      // On iPhones, the photo is lost.
      const arrived = system === 'android' ? 1 : 0;
      await expect(form.getByAltText('购油凭证')).toHaveCount(arrived);
      await form.getByRole('button', { name: '购油时间' }).tap();
      await app.button('确认').tap();
      // The next request is now refused, which sends the user to the login page with the form
      // unsent. The draft has to outlast this as well.
      await app.expireTokens();
      await app.button('确认添加').tap();
      await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
      await app.signIn('13800000001');

      await open();
      await expect(form.getByLabel('入库量')).toHaveValue('1200');
      await expect(form.getByAltText('购油凭证')).toHaveCount(arrived);
      await app.betweenTaps();
      await app.button('确认添加').tap();
      await expect(page.getByText('添加成功')).toBeVisible();
      // Exactly one entry: neither the refused attempt nor the restart may have added a second.
      // The amount entered as 7536.5 is shown with two decimals.
      await expect(page.getByText('¥7536.50')).toHaveCount(1);
      // The last matching call is the one after the new login; an earlier attempt may have been
      // recorded too.
      const sent = phone
        .calls('CapacitorHttp.request')
        .findLast(({ url }) => /api.sites.\d+.purchase-oil$/.test(url));
      // With a photo, its number is sent; without one, an empty string.
      expect(JSON.parse(sent.data).purchasePicture).toMatch(arrived ? /^\d+$/ : /^$/);

      await app.betweenTaps();
      await app.button('添加入库记录').tap();
      await form.getByLabel('入库量').fill('600');
      // Closing the form by hand gives up its content, unlike a restart, so 600 must not return.
      await app.button('关闭').tap();
      await app.button('添加入库记录').tap();
      await expect(form.getByLabel('入库量')).toHaveValue('');
    });
  });
}
