import { expect, test } from './app.ts';
import { test as phoneTest } from './phone.ts';

for (const { who, phone, name, staffCards } of [
  { who: 'the owner', phone: '13800000001', name: '王建国', staffCards: 1 },
  { who: 'a staff member', phone: '13800000002', name: '李晓梅', staffCards: 0 },
]) {
  test(`shows ${who} balance and stock, and staff only to the owner`, async ({ app, page }) => {
    await app.open();
    await app.signIn(phone);
    await expect(page.getByText(`欢迎您，${name}`)).toBeVisible();
    await expect(page.getByRole('button', { name: '店铺分' })).toHaveText('店铺分4.5');
    await page.getByRole('button', { name: '我的' }).tap();
    await expect(page.getByRole('img', { name: '4.5分' })).toBeVisible();
    await expect(page.getByRole('heading', { name: '您好，高新路综合能源站' })).toBeVisible();
    await expect(page.getByText(`登录账号：${phone}`)).toBeVisible();
    await expect(page.getByText('账户总余额(元)12,680.50')).toBeVisible();
    await expect(page.getByText('您当前库存不足，请联系专员')).toBeVisible();
    await expect(page.getByRole('button', { name: '员工管理' })).toHaveCount(staffCards);
    await expect(page.getByText('李晓梅 13800000002')).toHaveCount(staffCards);
  });
}

test('refetches 我的 when the user returns, and keeps its scroll position', async ({ app, page }) => {
  const loads = () => app.countRequests('/condition/categories');
  const mine = page.getByRole('button', { name: '我的' });
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByRole('button', { name: '核销' })).toHaveCount(0);
  await expect.poll(loads).toBe(1);
  // Wait for the running requests, because they aren't sent twice.
  await page.waitForLoadState('networkidle');
  await mine.tap();
  await expect.poll(loads).toBe(2);
  await expect(page.getByRole('button', { name: '核销' })).toBeVisible();
  const hotline = page.getByRole('button', { name: '专属客服' });
  await hotline.scrollIntoViewIfNeeded();
  await mine.tap();
  await page.getByRole('button', { name: '工作台' }).tap();
  await expect(hotline).toBeHidden();
  expect(await loads()).toBe(2);
  await mine.tap();
  await expect(hotline).toBeInViewport();
  await expect.poll(loads).toBe(3);
});

test('shows responses on 我的 without moving the page, and retries failed ones', async ({ app, page }) => {
  await app.open();
  let areHeld = true;
  await page.route(/\/(stock|pickup-store)$/, async (route) => {
    while (areHeld) await page.waitForTimeout(100);
    await route.continue();
  });
  await app.trouble({ path: '/digital-accounts/balance', times: 'always', drop: true });
  await app.trouble({ path: '/staff/getList', times: 'always', code: '500', message: '系统繁忙' });
  await app.trouble({ path: '/condition/categories', times: 'always', delay: 5000 });
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  const place = async () => (await app.button('设置').boundingBox())?.y ?? 0;
  const before = await place();
  const goods = await app.button('商品管理').elementHandle();
  areHeld = false;
  await expect(page.getByText('账户总余额(元)--')).toBeVisible();
  await expect(page.getByText('您当前库存不足，请联系专员')).toBeVisible();
  await expect(page.getByText('暂无员工信息')).toHaveCount(0);
  await expect(page.getByRole('status', { name: '加载中' })).toHaveCount(0);
  expect(Math.abs((await place()) - before)).toBeLessThan((await app.isInOlderBrowser()) ? 3 : 1);
  // The element under the finger must not change either.
  await expect(app.button('供应链商品')).toBeVisible();
  expect(await goods?.textContent()).toBe('商品管理');

  await app.endTrouble();
  await page.getByRole('button', { name: '加载失败，点击重试' }).tap();
  await expect(page.getByText('账户总余额(元)12,680.50')).toBeVisible();
  await expect(page.getByText('李晓梅')).toBeVisible();
  await expect(page.getByText('加载失败')).toHaveCount(0);
});

test('saves a new site picture, and shows when it is rejected', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();

  await page.getByRole('button', { name: '站点资料' }).tap();
  const picture = page.getByRole('button', { name: '更换站点图片' }).locator('img').first();
  const before = await picture.getAttribute('src');
  const change = async () => {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '更换站点图片' }).tap();
    await page.getByRole('button', { name: '从手机相册选择' }).tap();
    await (await chooser).setFiles({
      name: 'site.svg',
      mimeType: 'image/svg+xml',
      buffer: Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>'),
    });
  };
  await app.trouble({ path: '/site/api/sites/:id/picture', code: '1', message: '图片审核未通过' });
  await change();
  await expect(page.getByText('上传图片失败，请重新上传')).toBeVisible();
  await expect(page.getByText('上传图片失败，请重新上传')).toHaveCount(0);
  await expect(picture).toHaveAttribute('src', before ?? '');
  // The first upload ends long after the second one.
  await app.trouble({ path: '/file/uploadFile', delay: 4000 });
  const pendingUpload = page.waitForResponse(/uploadFile/);
  await change();
  await expect.poll(() => app.countRequests('/file/uploadFile')).toBe(2);
  await page.goBack();
  await change();
  await expect(picture).not.toHaveAttribute('src', before ?? '');
  const after = await picture.getAttribute('src');
  await pendingUpload;
  await page.waitForTimeout(500);
  await page.reload();
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '站点资料' }).tap();
  await expect(picture).toHaveAttribute('src', after ?? '');
});

test('saves a new site notice, and shows why it is rejected', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();

  const notice = page.getByRole('textbox', { name: '站点公告' });
  const publish = page.getByRole('button', { name: '发布' });
  await page.getByRole('button', { name: '站点公告' }).tap();
  await expect(notice).toHaveValue('本站24小时营业，提供免费热水与停车休息。');
  await notice.fill('');
  await expect(publish).toBeDisabled();
  await notice.fill('今日柴油优惠。');
  await app.trouble({ path: '/site/api/sites/:id/notice', code: '1', message: '公告含有敏感词' });
  await publish.tap();
  await expect(page.getByText('公告含有敏感词')).toBeVisible();
  await app.betweenTaps();
  await publish.tap();
  await expect(page.getByText('发布成功')).toBeVisible();
  await expect(notice).toHaveCount(0);

  await page.reload();
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '站点公告' }).tap();
  await expect(notice).toHaveValue('今日柴油优惠。');
});

test('keeps the newer notice when the older request is slower', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  const editor = page.getByRole('dialog', { name: '站点公告' });
  await app.trouble({ path: '/site/api/sites/:id/notice', delay: 3000 });
  for (const price of ['6.50元', '6.80元']) {
    await page.getByRole('button', { name: '站点公告' }).tap();
    // Wait until the current notice was loaded into the editor.
    await expect(editor.getByRole('textbox')).not.toHaveValue('');
    await editor.getByRole('textbox').fill(price);
    await editor.getByRole('button', { name: '发布' }).tap();
    if (price === '6.80元') break;
    await page.goBack();
    await editor.getByRole('button', { name: '关闭' }).tap();
  }
  await expect.poll(() => app.countRequests('/notice')).toBe(2);
  await expect(editor).toHaveCount(0);
  await page.getByRole('button', { name: '站点公告' }).tap();
  await expect(editor.getByRole('textbox')).toHaveValue('6.80元');
});

test('keeps a typed notice when the current one arrives late', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  // The tab also loads the site, so wait for it.
  await expect(page.getByText('24小时营业')).toBeVisible();
  await page.waitForLoadState('networkidle');
  const notice = page.getByRole('textbox', { name: '站点公告' });
  // 'always', because other parts of the app may load the site as well.
  await app.trouble({ path: '/site/api/sites/:id', code: '1', message: '站点不存在', times: 'always' });
  await app.button('站点公告').tap();
  await expect(app.button('加载失败，点击重试')).toBeVisible();
  await app.endTrouble();
  await app.button('加载失败，点击重试').tap();
  await expect(notice).toHaveValue('本站24小时营业，提供免费热水与停车休息。');
  await app.button('关闭').tap();

  await app.trouble({ path: '/site/api/sites/:id', delay: 1000 });
  const responded = page.waitForResponse(/\/site\/api\/sites\/\d+$/);
  await app.button('站点公告').tap();
  await notice.fill('今日柴油优惠。');
  await responded;
  await page.waitForTimeout(500);
  await expect(notice).toHaveValue('今日柴油优惠。');
});

test('shows no data of the previous user after signing in again', async ({ app, page }) => {
  const password = await app.replaceDefaultPassword();
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  await expect(page.getByText('李晓梅')).toBeVisible();

  await page.getByRole('button', { name: '工作台' }).tap();
  await app.expireTokens();
  await page.getByRole('button', { name: '我的' }).tap();
  await expect(page.getByLabel('手机号')).toBeVisible();
  const stored = await page.evaluate(() => JSON.stringify(localStorage));
  expect(stored).not.toMatch(/高新路|王建国|13800000001/);

  await app.signIn('13800000006', password);
  await page.getByRole('button', { name: '我的' }).tap();
  await expect(page.getByRole('heading', { name: '您好，凤城北路加油站' })).toBeVisible();
  await expect(page.getByText('预付款余额(元)48,260.75')).toBeVisible();
  await expect(page.getByText('保证金(元)20,000.00')).toBeVisible();
  await expect(page.getByText('暂无员工信息')).toBeVisible();
  await expect(page.getByText(/王建国|李晓梅|应收款账户/)).toHaveCount(0);
});

test('requires a trade password and a bank card for withdrawals', async ({ app, page }) => {
  const withdraw = page.getByRole('button', { name: '提现' });
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  await app.trouble({ path: '/search/accountSceneInfo', code: 1, message: '系统繁忙' });
  await withdraw.tap();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await expect(page.getByText('系统繁忙')).toHaveCount(0);
  await app.trouble({ path: '/bank-cards', code: '1', message: '账户已冻结' });
  await withdraw.tap();
  await expect(page.getByText('账户已冻结')).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);

  // If the user has opened another page, the response doesn't open anything.
  await app.trouble({ path: '/bank-cards', delay: 1500, code: '0' });
  const response = page.waitForResponse(/bank-cards/);
  await app.betweenTaps();
  await withdraw.tap();
  await expect.poll(() => app.countRequests('/bank-cards')).toBe(2);
  await page.goBack();
  await page.getByRole('button', { name: '设置' }).tap();
  await response;
  await page.waitForTimeout(500);
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

phoneTest(
  'nothing lies between clock and keys of a phone, however the user scrolls and drags',
  async ({ app, page, phone }) => {
    await app.open();
    await app.signIn('13800000001');
    await app.button('我的').tap();
    await page.getByRole('button', { name: '专属客服' }).scrollIntoViewIfNeeded();
    await expect(page.getByText('您好')).not.toBeInViewport();
    await expect.poll(() => phone.covered()).toEqual([]);

    const writeOff = app.button('核销');
    for (const y of [30, 780]) {
      await writeOff.hover();
      await page.mouse.down();
      await page.mouse.move(300, y, { steps: 3 });
      await page.mouse.up();
      await expect.poll(() => phone.covered()).toEqual([]);
    }
  },
);
