import { createHash } from 'node:crypto';
import sharp from 'sharp';
import { expect, type Phone, test } from './phone.ts';

const filesOf = (phone: Phone) => [...phone.files.keys()];

test('goes back and leaves the app by back key, still logged in', async ({ app, page, phone }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('设置').tap();
  await expect(page.getByText('退出登录')).toBeVisible();
  await phone.emit('App.backButton', { canGoBack: false });
  await expect(page.getByText('退出登录')).toBeHidden();
  expect(phone.calls('App.minimizeApp')).toHaveLength(0);
  await phone.emit('App.backButton', { canGoBack: false });
  await expect.poll(() => phone.calls('App.minimizeApp')).toHaveLength(1);

  const content = Buffer.from('shared');
  phone.files.set('CACHE/昨天.xlsx', { content, mtime: Date.now() - 86_400_000 });
  phone.files.set('EXTERNAL/Pictures/昨天.jpg', { content, mtime: Date.now() - 86_400_000 });
  phone.files.set('CACHE/刚才.xlsx', { content, mtime: Date.now() });
  await page.reload();
  await expect(page.getByText('站点核销榜')).toBeVisible();
  await expect.poll(() => filesOf(phone)).toEqual(['CACHE/刚才.xlsx']);
});

test('uploads photos over 1 MB, and deletes the copy on the phone', async ({ app, page, phone }) => {
  const noise = { type: 'gaussian' as const, mean: 128, sigma: 60 };
  // As long as a receipt, so the app must not scale the photo down.
  const receipt = { width: 1080, height: 6000, channels: 3 as const, background: 'white', noise };
  phone.picture = await sharp({ create: receipt }).jpeg().toBuffer();
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByText('工作台')).toBeVisible();
  await page.goto('about:blank');
  await page.goto(`${app.address}/#/samples/permissionsAndPictures`);
  for (const [i, source] of ['拍照', '从手机相册选择'].entries()) {
    await app.button('上传图片').tap();
    await app.button(source).tap();
    // On phones, the app uploads files over 1 MB with the FileTransfer plugin.
    await expect.poll(() => phone.calls('FileTransfer.uploadFile')).toHaveLength(i + 1);
    const id = await page.getByText(/^\d{10,}$/).textContent();
    const file = `${app.address}/platform/api/file/downloadFileById?fileId=${id}`;
    expect((await (await page.request.get(file)).body()).length).toBeGreaterThan(1 << 20);
    await expect.poll(() => filesOf(phone)).toEqual([]);
  }
});

test("copies a link to the phone's clipboard", async ({ app, page, phone }) => {
  const pcInviteUrl = 'https://pay.example/invitation';
  phone.preferences.set('enterpriseInvitation', JSON.stringify({ pcInviteUrl }));
  await app.open();
  await app.signIn('13800000006', await app.replaceDefaultPassword());
  await app.button('我的').tap();
  await app.button('获取授权链接').tap();
  await app.button('复制链接').tap();
  await expect(page.getByText('复制成功')).toBeVisible();
  expect(phone.clipboard).toBe(pcInviteUrl);
});

test("says that the phone's storage is full when writing fails", async ({ app, page, phone }) => {
  const message = page.getByText('手机存储空间不足');
  const data = { versionNumber: '9.0.0', isForceUpdate: 0, size: 3_000_000 };
  await page.request.post(`${app.address}/platform/control/offer-update`, { data });
  phone.picture = Buffer.from('photo');
  await phone.fill();
  await app.open();
  await app.signIn('13800000001');
  await app.button('立即更新').tap();
  await expect(message).toBeVisible();
  await app.button('下次再说').tap();

  await expect(message).toBeHidden();
  await app.button('我的').tap();
  await app.button('核销').tap();
  await app.button('点击扫描二维码').tap();
  await app.button('从相册选择').tap();
  await expect(message).toBeVisible();

  await page.goto('about:blank');
  await page.goto(`${app.address}/#/samples/permissionsAndPictures`);
  await app.button('选择图片').tap();
  await app.button('拍照').tap();
  await expect(message).toBeVisible();
});

test('shares orders as a spreadsheet with another app', async ({ app, phone }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('订单').tap();
  await app.button('导出订单').tap();
  await app.button('微信好友').tap();
  await expect.poll(() => phone.calls('Share.share')).toHaveLength(1);
  const [{ files }] = phone.calls('Share.share');
  expect(decodeURI(files[0])).toContain('订单导出.xlsx');
});

test("passes a complete update package to the phone's installer", async ({ app, page, phone }) => {
  const data = { versionNumber: '9.0.0', isForceUpdate: 1, size: 3_000_000 };
  const offer = await page.request.post(`${app.address}/platform/control/offer-update`, { data });
  await app.open();
  await app.signIn('13800000001');
  await app.button('立即更新').tap();
  await expect.poll(() => phone.calls('FileOpener.open')).toHaveLength(1);
  expect(
    createHash('md5')
      .update(phone.opened ?? '')
      .digest('hex'),
  ).toBe((await offer.json()).md5);
});

test('opens the location settings when location is turned off', async ({ app, page, phone }) => {
  phone.isPositioningOff = true;
  await page.goto(`${app.address}/#/samples/permissionsAndPictures`);
  await app.button('位置权限').tap();
  await app.button('去授权').tap();
  await expect.poll(() => phone.calls('NativeSettings.open')).toMatchObject([{ optionAndroid: 'location' }]);
});

for (const system of ['android', 'ios'] as const) {
  test.describe(() => {
    test.use({ system });

    test(`keeps texts and buttons clear of the system bars on ${system}`, async ({ app, page, phone }) => {
      await app.open();
      await app.signIn('13800000001');
      for (const tab of ['工作台', '订单', '我的']) {
        await app.button(tab).tap();
        const icon = await app.button(tab).locator('img').boundingBox();
        const label = await page.getByText(tab, { exact: true }).last().boundingBox();
        expect(label?.y).toBeGreaterThan((icon?.y ?? 812) + 20);
        expect(await phone.covered()).toEqual([]);
      }
    });
  });
}

test.describe(() => {
  test.use({ system: 'ios' });
  test('opens documents on iPhones even after a long download', async ({ app, page }) => {
    await page.clock.install();
    await page.goto(`${app.address}/#/samples/documents`);
    await app.trouble({ path: 'contract.pdf', delay: 1000 });
    await app.button('PDF文件').tap();
    await expect.poll(() => app.countRequests('contract.pdf')).toBe(1);
    await page.clock.fastForward('01:00');
    await expect(app.button('放大第1页')).toBeVisible();
  });
});

test('reloads failed data after switching from Wi-Fi to mobile', async ({ app, page, phone }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByText('站点核销榜')).toBeVisible();
  // The second request fails, too, as if the new connection wasn't usable yet.
  await app.trouble({ path: '/digital-accounts/:id/digital-card-relations', drop: true, times: 2 });
  await app.button('我的').tap();
  await app.button('银行卡').tap();
  await expect(page.getByText('加载失败，点击重试')).toBeVisible();
  phone.connection = 'cellular';
  await phone.emit('Network.networkStatusChange', { connected: true, connectionType: 'cellular' });
  await expect(page.getByText('工商银行')).toBeVisible();
});

test('uses light status bar icons on dark pages, except on unfolded phones', async ({ app, page, phone }) => {
  const ground = () => phone.calls('SystemBars.setStyle').at(-1)?.style;
  await app.open();
  await app.signIn('13800000001');
  await expect.poll(ground).toBe('DARK');
  await page.setViewportSize({ width: 744, height: 812 });
  await expect.poll(ground).toBe('LIGHT');
  await page.setViewportSize({ width: 375, height: 812 });
  await expect.poll(ground).toBe('DARK');
});
