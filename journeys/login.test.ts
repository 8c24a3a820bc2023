import { expect, test } from './app.ts';

const loginPath = '/gas-station-bff/api/login';
const sitePath = '/site/api/sites/user/:id';
const applicationPath = '/site/api/site-establish-applys/user/:id';

/** The values stored by a login, without the phone number and the list of keys, which may stay. */
const stored = () =>
  Object.keys(localStorage).filter(
    (key) => !['showPrivacy', 'checkSplash', '_userPhone', 'loginKeys'].includes(key),
  );

test('shows why a login was rejected, and stores nothing', async ({ app, page }) => {
  await app.open();
  await app.signIn('1380000000');
  await expect(page.getByText('请输入正确的手机号')).toBeVisible();
  await app.betweenTaps();
  await app.signIn('13800000001', 'Vesmo12345');
  await expect(page.getByText('密码错误')).toBeVisible();
  await app.betweenTaps();
  await app.signIn('13900000000');
  await expect(page.getByText('账号不存在，请联系客服进行添加')).toBeVisible();
  expect(await page.evaluate(stored)).toEqual([]);
});

test("doesn't switch back to the SMS code when 密码登录 is tapped twice", async ({ app, page }) => {
  await app.open();
  // Clicks by script bypass the check for accidental taps: only the guard of these buttons can ignore the second one.
  await app.button('密码登录').dispatchEvent('click');
  await app.button('验证码登录').dispatchEvent('click');
  await expect(page.getByLabel('密码', { exact: true })).toBeVisible();
});

test('sends nothing until the user accepts the agreements', async ({ app, page }) => {
  await app.open();
  await page.getByLabel('手机号').fill('13800000001');
  await page.getByRole('button', { name: '密码登录' }).tap();
  await app.button('登录').tap();
  await app.button('我已阅读并同意').tap();
  await expect(page.getByRole('checkbox')).toBeChecked();
  expect(await app.countRequests(loginPath)).toBe(0);

  await page.getByRole('button', { name: '《隐私政策》' }).tap();
  await expect(page.getByRole('tab', { name: '隐私政策' })).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('button', { name: '不同意' }).tap();
  await expect(page.getByRole('checkbox')).not.toBeChecked();
});

for (const { before, path } of [
  { before: 'the response', path: loginPath },
  { before: 'the site', path: sitePath },
]) {
  test(`cancels the login when the user goes back before ${before} arrives`, async ({ app, page }) => {
    await app.open();
    await app.trouble({ path, delay: 5000 });
    const pending = page.waitForRequest((request) => request.url().includes(path.replace(':id', '')));
    await app.signIn('13800000002');
    const box = page.getByRole('status', { name: '加载中' });
    const pendingResponse = (await pending).response();
    await expect(box).toBeVisible();
    await page.goBack();
    await expect(box).toHaveCount(0);
    expect(await page.evaluate(stored)).toEqual([]);

    await app.betweenTaps();
    await app.signIn('13800000004');
    await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
    await (await pendingResponse)?.finished();
    await page.reload();
    await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
  });
}

for (const { what, trouble, text } of [
  { what: 'the connection breaks', trouble: { path: sitePath, drop: true }, text: '网络错误' },
  { what: 'the service is down', trouble: { path: sitePath, status: 503 }, text: '服务器已关闭' },
  { what: 'a gateway responds instead', trouble: { path: sitePath, notJson: true }, text: '网络错误' },
  { what: 'signing in is forbidden', trouble: { path: loginPath, status: 403 }, text: '服务器拒绝执行' },
  {
    what: 'the new login is rejected',
    trouble: { path: applicationPath, status: 403 },
    text: '登录状态已过期,请重新登录!',
  },
] as const) {
  test(`stores nothing when ${what} after a correct password`, async ({ app, page }) => {
    await app.open();
    await app.trouble(trouble);
    await app.signIn('13800000001');
    await expect(page.getByText(text)).toBeVisible();
    expect(await page.evaluate(stored)).toEqual([]);
    await app.betweenTaps();
    await app.signIn('13800000001');
    await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  });
}

test("logs in users with a site when their application can't be loaded", async ({ app, page }) => {
  await app.open();
  await app.trouble({ path: applicationPath, status: 503, times: 'always' });
  // Without a site, the app can't determine the start page.
  await app.signIn('13800000004');
  await expect(page.getByText('服务器已关闭')).toBeVisible();
  expect(await page.evaluate(stored)).toEqual([]);
  await app.betweenTaps();
  await app.signIn('13800000001');
  await expect(page.getByText('登录成功')).toBeVisible();
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
});

test('shows 无网络 when the user logs in offline', async ({ app, page, context }) => {
  await app.open();
  await expect(page.getByLabel('手机号')).toBeVisible();
  await context.setOffline(true);
  await app.signIn('13800000001');
  await expect(page.getByText('无网络')).toBeVisible();
});

test('logs in with a pasted phone number and the Enter key', async ({ app, page }) => {
  await app.open();
  await page.getByText('点击同意即表示').tap();
  await page.getByRole('button', { name: '密码登录' }).tap();
  await page.getByLabel('手机号').fill('+86 138 0000 0001');
  await expect(page.getByLabel('手机号')).toHaveValue('13800000001');
  await page.getByLabel('密码', { exact: true }).fill('Vesmo1234');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
});

test('registers a new number by SMS code, not by password', async ({ app, page }) => {
  await app.open();
  await page.getByLabel('手机号').fill('13911112222');
  await page.getByRole('button', { name: '发送验证码' }).tap();
  await expect(page.getByText('验证码获取成功')).toBeVisible();
  await page.getByLabel('验证码', { exact: true }).fill('654321');
  await app.tapLogin();
  await expect(page.getByText('验证码错误或已失效')).toBeVisible();
  await expect(page.getByText('验证码错误或已失效')).toHaveCount(0);
  await page.getByLabel('验证码', { exact: true }).fill('123456');
  await app.tapLogin();
  await expect(page.getByText('恭喜您注册成功')).toBeVisible();

  await page.getByRole('button', { name: '退出登录' }).tap();
  await page.getByRole('button', { name: '确定' }).tap();
  await app.signIn('13911112222');
  await page.getByRole('alertdialog').getByRole('button', { name: '验证码登录' }).tap();
  await expect(page.getByLabel('验证码', { exact: true })).toBeVisible();
});

test.describe('with a SIM card', () => {
  test.beforeEach(({ page }) => page.addInitScript(() => localStorage.setItem('oneTap', 'true')));

  test("logs in with the phone's own number, or offers other ways", async ({ app, page }) => {
    await app.open();
    await page.getByRole('dialog').getByRole('button', { name: '密码登录' }).tap();
    await expect(page.getByLabel('密码', { exact: true })).toBeVisible();
    await page.reload();
    await app.trouble({ path: '/getTeleNumber', code: 1, message: '本机号码获取失败' });
    await page.getByRole('button', { name: '本机号码一键注册/登录' }).tap();
    await expect(page.getByText('本机号码获取失败')).toBeVisible();
    await page.reload();
    await page.getByRole('button', { name: '本机号码一键注册/登录' }).tap();
    await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  });

  test("binds a new WeChat user to the phone's own number", async ({ app, page }) => {
    await app.open();
    await page.getByRole('dialog').getByRole('button', { name: '验证码登录' }).tap();
    await app.authoriseInWechat('小王');
    await page.getByRole('button', { name: '一键绑定' }).tap();
    await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
    await page.evaluate(() => localStorage.removeItem('trovik_token'));
    await page.reload();
    await page.getByRole('dialog').getByRole('button', { name: '验证码登录' }).tap();
    await app.authoriseInWechat('小王');
    await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  });
});

test('binds a WeChat user by SMS code, or only logs in', async ({ app, page }) => {
  await app.open();
  await page.getByLabel('手机号').fill('13800000004');
  await app.authoriseInWechat('小陈');
  await expect(page.getByText('请输入绑定手机号！')).toBeVisible();
  await page.getByRole('button', { name: '发送验证码' }).tap();
  await page.getByLabel('验证码', { exact: true }).fill('123456');
  await app.trouble({ path: '/account/bind', code: '0', message: '该微信已绑定其他账号' });
  await app.tapLogin();
  await expect(page.getByText('该微信已绑定其他账号')).toBeVisible();
  await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
});
