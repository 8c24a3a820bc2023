import type { Page } from '@playwright/test';
import { expect, test } from './app.ts';

async function drag(page: Page, across: number, down: number) {
  await page.mouse.move(190, 400);
  await page.mouse.down();
  await page.mouse.move(190 + across, 400 + down, { steps: 5 });
  await page.mouse.up();
}

test('swipes, zooms and closes pictures, even if one is missing', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/images`);
  const viewer = page.getByRole('dialog', { name: '查看图片' });
  await app.button('图片预览').tap();
  // Wait, because a viewer that has just opened ignores touches.
  await viewer.hover();
  await drag(page, -150, 0);
  await expect(viewer.getByText('图片加载失败')).toBeInViewport();
  await drag(page, -150, 0);
  await expect(viewer.getByText('3/3')).toBeVisible();

  const picture = viewer.getByRole('img', { name: '图片3' });
  const width = async () => (await picture.boundingBox())?.width;
  await expect(picture).toBeInViewport({ ratio: 1 });
  const atRest = (await width()) ?? 0;
  await page.mouse.dblclick(190, 400);
  await expect.poll(width).toBeCloseTo(atRest * 2);
  await page.mouse.dblclick(190, 400);
  await page.mouse.dblclick(190, 400);
  await expect.poll(width).toBeCloseTo(atRest);

  await drag(page, 0, 100);
  await expect(viewer).toBeVisible();
  await drag(page, 0, 150);
  await expect(viewer).toHaveCount(0);
});

test('closes the pictures of a review on tap', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/images`);
  await page.getByRole('button', { name: '评价图片' }).tap();
  const viewer = page.getByRole('dialog', { name: '查看图片' });
  await viewer.getByRole('img', { name: '图片1' }).tap();
  await expect(viewer).toHaveCount(0);
});

test('shows the number of the visible goods picture', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/images`);
  const position = page.getByText('1/3', { exact: true });
  await position.scrollIntoViewIfNeeded();
  await page.getByRole('img', { name: '商品图片1' }).hover();
  await page.mouse.wheel(300, 0);
  await expect(page.getByText('2/3', { exact: true })).toBeVisible();
});

test.describe('a photo of a document', () => {
  test.beforeEach(async ({ app, page }) => {
    await app.open();
    await app.signIn('13800000001');
    await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
    await page.goto(`${app.address}/?#/samples/images`);
  });

  async function choosePhoto(page: Page) {
    await page.getByRole('button', { name: '上传营业执照' }).tap();
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '从手机相册选择' }).tap();
    await (await chooser).setFiles('local-platform/pictures/site.svg');
  }

  const photo = (page: Page) => page.getByRole('img', { name: '营业执照' });

  test('is uploaded, recognised, and enlarged on tap', async ({ page }) => {
    await choosePhoto(page);
    await expect(page.getByText('西安顺达汽车服务有限公司')).toBeVisible();
    await page.getByRole('button', { name: '查看营业执照' }).tap();
    await expect(page.getByRole('dialog').getByText('1/1')).toBeVisible();
  });

  test('stays if recognition fails, and disappears if the upload fails', async ({ app, page }) => {
    await app.trouble({ path: '/verify/ocr', code: '1', message: '未识别' });
    await choosePhoto(page);
    await expect(page.getByText('请手动填写')).toBeVisible();
    await expect(photo(page)).toBeVisible();

    await page.getByRole('button', { name: '删除营业执照' }).tap();
    await app.trouble({ path: '/file/uploadFile', code: '1' });
    await choosePhoto(page);
    await expect(page.getByText('上传图片失败，请重新上传')).toBeVisible();
    await expect(photo(page)).toHaveCount(0);
  });

  test("doesn't reappear if it is deleted during the upload", async ({ app, page }) => {
    await app.trouble({ path: '/file/uploadFile', delay: 1000 });
    await choosePhoto(page);
    await expect(page.getByText('图片上传中…')).toBeVisible();
    const response = page.waitForResponse(/uploadFile/);
    await page.getByRole('button', { name: '删除营业执照' }).tap();
    await response;
    await page.waitForTimeout(300);
    expect(await app.countRequests('/verify/ocr')).toBe(0);
    await expect(page.getByRole('button', { name: '上传营业执照' })).toBeVisible();
  });
});

test('replaces a list by a notice while offline, and restores its position', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/list`);
  await page.getByText('订单 9', { exact: true }).scrollIntoViewIfNeeded();
  await expect(page.getByText('订单 11', { exact: true })).toBeAttached();
  await page.getByText('订单 11', { exact: true }).scrollIntoViewIfNeeded();
  await page.context().setOffline(true);
  await expect(page.getByText('无法连接网络')).toBeVisible();
  await expect(page.getByText('订单 11', { exact: true })).toBeHidden();
  await page.context().setOffline(false);
  await expect(page.getByText('订单 11', { exact: true })).toBeInViewport();
  await expect(page.getByText('无法连接网络')).toHaveCount(0);
});
