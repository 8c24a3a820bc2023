import { readFile } from 'node:fs/promises';
import { expect, test } from './app.ts';

test('saves a poster whose QR code leads to the site', async ({ app, page, context }) => {
  await context.grantPermissions(['camera']);
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await page.route('**/bg_site_qrcode*', (route) => route.abort(), { times: 1 });
  await app.button('站点二维码').tap();
  await expect(page.getByText('二维码生成失败，请稍后重试')).toBeVisible();
  await app.betweenTaps();
  await app.button('站点二维码').tap();
  await expect(page.getByRole('img', { name: '高新路综合能源站的二维码' })).toBeVisible();

  const refuse = await page.evaluateHandle(() => {
    const { createObjectURL } = URL;
    URL.createObjectURL = () => {
      throw new Error('The disk is full.');
    };
    return { end: () => Object.assign(URL, { createObjectURL }) };
  });
  await app.button('保存至相册').tap();
  await expect(page.getByText('二维码保存至相册失败，请重试')).toBeVisible();
  await refuse.evaluate(({ end }) => void end());
  await app.betweenTaps();
  const [poster] = await Promise.all([page.waitForEvent('download'), app.button('保存至相册').tap()]);
  expect(poster.suggestedFilename()).toMatch(/^高新路综合能源站_\d{4}-\d\d-\d\d.*\.png$/);
  await app.button('关闭').tap();

  await app.button('核销').tap();
  await app.button('点击扫描二维码').tap();
  const chooser = page.waitForEvent('filechooser');
  await app.button('从相册选择').tap();
  const buffer = await readFile(await poster.path());
  // The scanner takes every unknown code for a device and sends it to the backend.
  const requests = page.waitForRequest((request) => !!request.postData()?.includes('deviceId'));
  await (await chooser).setFiles({ name: 'poster.png', mimeType: 'image/png', buffer });
  expect((await requests).postDataJSON().deviceId).toMatch(
    /^http:.*\/h5\/trovik\/scan\/site\/siteId=\d{19}$/,
  );
});

test("doesn't show a poster before the site has loaded", async ({ app, page }) => {
  await page.goto(`${app.address}/#/mine`);
  await app.button('站点二维码').tap();
  await expect(page.getByText('获取站点信息失败，请稍后重试')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
});
