import { expect, test } from './app.ts';

test('shows the privacy guide and the introduction before the first login', async ({ app, page }) => {
  await app.open({ before: false });
  await expect(page.getByRole('heading', { name: '个人信息保护指引' })).toBeVisible();
  await page.getByRole('link', { name: '《隐私政策》' }).first().tap();
  await expect(page.frameLocator('iframe').getByRole('heading').first()).toContainText('隐私政策');
  await page.goBack();
  await page.goBack();
  await app.button('同意').tap();

  await expect(page.getByRole('button', { name: '立即入驻' })).toHaveCount(0);
  await page.getByRole('button', { name: '第3页' }).tap();
  await page.getByRole('button', { name: '立即入驻' }).tap();
  await app.signIn('13800000001');
  await expect(page.getByText('登录成功')).toBeVisible();
  for (const tab of ['订单', '我的', '工作台']) {
    await app.button(tab).tap();
    await expect(app.button(tab)).toHaveAttribute('aria-current', 'page');
  }

  await page.reload();
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
});

test('leaves the app when the privacy guide is rejected, and asks again', async ({ app, page }) => {
  await app.open({ before: false });
  await page.getByRole('button', { name: '不同意' }).tap();
  await expect(page).toHaveURL('about:blank');
  await app.open({ before: false });
  await expect(page.getByRole('heading', { name: '个人信息保护指引' })).toBeVisible();
});

for (const { phone, who, sees } of [
  { phone: '13800000001', who: 'an owner', sees: '工作台' },
  { phone: '13800000002', who: 'a staff member', sees: '工作台' },
  { phone: '13800000003', who: 'a user without a site', sees: '立即入驻' },
  { phone: '13800000004', who: 'an applicant under review', sees: '电话联系，催一下' },
  { phone: '13800000005', who: 'a rejected applicant', sees: '修改申请信息' },
  { phone: '13800000006', who: 'the owner of another site', sees: '工作台' },
]) {
  test(`opens the right start page for ${who}, also after a restart`, async ({ app, page }) => {
    await app.open();
    await app.signIn(phone);
    await expect(page.getByRole('button', { name: sees })).toBeVisible();
    await page.reload();
    await expect(page.getByRole('button', { name: sees })).toBeVisible();
  });
}

test('opens the main page offline if the user has a site', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  await page.route('**/platform/**', (route) => route.abort());
  await page.reload();
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
});

test('waits for the network at start-up if the user has no site', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000004');
  await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
  // The messaging server is blocked, too, because the app retries all failed requests when its connection comes back.
  await page.route('**/platform/im/**', (route) => route.abort());
  await page.route('**/platform/**', (route) => route.abort());
  await page.reload();
  const retry = page.getByRole('button', { name: '加载失败，点击重试' });
  await expect(retry).toBeVisible();
  await page.unroute('**/platform/**');
  await retry.tap();
  await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
});

test('offers customer service and logout to approved users without a site', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000004');
  await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
  await app.trouble({
    path: '/site/api/site-establish-applys/user/:id',
    code: '0',
    data: { state: 'APPROVED' },
    times: 'always',
  });
  await page.reload();
  await expect(page.getByText('获取站点信息失败，请联系客服')).toBeVisible();
  await app.button('联系客服').tap();
  await expect(app.button('400-000-0000')).toBeVisible();
  await app.button('关闭').tap();
  await app.button('退出登录').tap();
  await app.button('确定退出').tap();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
});

test('opens the login page when the login has expired', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  await app.expireTokens();
  await page.reload();
  await expect(page.getByText('登录状态已过期,请重新登录!')).toBeVisible();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('trovik_token'))).toBeNull();
  await app.signIn('13800000001');
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
});

test('offers to reload a page whose code failed to load', async ({ app, page, context }) => {
  await app.open();
  await page.route('**/code/MainPage-*.js', (route) => route.abort());
  await app.signIn('13800000001');
  const reload = page.getByRole('button', { name: '重新加载' });
  await expect(reload).toBeVisible();
  await context.setOffline(true);
  await reload.tap();
  await expect(page.getByText('无网络')).toBeVisible();
  await context.setOffline(false);
  await page.unrouteAll();
  await app.betweenTaps();
  await reload.tap();
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
});

test('logs out in all tabs of a browser', async ({ app, page, context }) => {
  await app.open();
  await app.signIn('13800000004');
  await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
  const other = await context.newPage();
  await other.goto(app.address);
  await other.getByRole('button', { name: '退出登录' }).tap();
  await other.getByRole('button', { name: '确定退出' }).tap();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
});

test('works without local storage until the app is closed', async ({ app, page }) => {
  await page.addInitScript(() => {
    Object.defineProperty(window, 'localStorage', {
      get: () => {
        throw new Error('forbidden');
      },
    });
  });
  await app.open({ before: false });
  await app.button('同意').tap();
  await page.getByRole('button', { name: '第3页' }).tap();
  await page.getByRole('button', { name: '立即入驻' }).tap();
  await app.signIn('13800000001');
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
});
