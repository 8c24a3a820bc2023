import type { Page } from '@playwright/test';
import { App, expect, test } from './app.ts';

const passwordPath = '/adapter/v3/user/edit/password';
const tradePasswordPath = '/adapter/v1/user/account/tradePassword';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

async function typeCode(page: Page, code = '123456'): Promise<void> {
  await field(page, '验证码').fill(code);
}

async function typeTwice(page: Page, name: string, password: string): Promise<void> {
  await field(page, name).fill(password);
  await field(page, `确认${name}`).fill(password);
}

async function tapAgain(app: App, name: string): Promise<void> {
  await app.betweenTaps();
  await app.button(name).tap();
}

/** Signs in and opens a page from the samples, which show the result that the page returns. */
async function openSample(app: App, page: Page, phone: string, name: string): Promise<void> {
  await app.open();
  await app.signIn(phone);
  await expect(page.getByText('工作台')).toBeVisible();
  // The app reads the page from the URL only at start-up.
  await page.goto('about:blank');
  await page.goto(`${app.address}/#/samples/security`);
  await app.button(name).tap();
}

test('resets a forgotten password with an SMS code', async ({ app, page }) => {
  await app.open();
  await page.getByLabel('手机号').fill('13800000001');
  await app.button('密码登录').tap();
  await app.button('忘记密码').tap();
  await expect(field(page, '手机号').last()).toHaveValue('13800000001');
  await app.button('获取验证码').tap();
  await expect(page.getByText('验证码获取成功')).toBeVisible();
  await typeCode(page, '654321');
  await typeTwice(page, '新密码', 'Diesel2025');
  await app.button('确认修改').tap();
  await expect(page.getByText('验证码错误或已失效')).toBeVisible();

  await typeCode(page);
  await app.trouble({ path: passwordPath, drop: 'answered' });
  await tapAgain(app, '确认修改');
  await expect(page.getByText('修改成功')).toBeVisible();
  // Wait until the previous page has finished its closing animation.
  await expect(page.getByLabel('手机号')).toHaveCount(1);
  await app.signIn('13800000001', 'Diesel2025');
  await expect(app.button('工作台')).toBeVisible();
});

test('requires a new password if the user still has the initial one', async ({ app, page }) => {
  await app.open();
  // Closing the app during the sign-in must not skip the dialog.
  await app.trouble({ path: '/accountSceneInfo', delay: 3000 });
  await app.signIn('13800000006');
  await expect(page.getByRole('status', { name: '加载中' })).toBeVisible();
  await page.reload();
  await app.signIn('13800000006');
  const dialog = page.getByRole('dialog', { name: '设置登录密码' });
  await expect(dialog).toBeVisible();
  await page.goBack();
  await app.button('获取验证码').tap();
  await expect(page.getByText('验证码已发送')).toBeVisible();
  await typeTwice(page, '密码', 'Diesel2025');
  await app.button('确定').tap();
  await expect(page.getByText('请输入正确的验证码')).toBeVisible();
  await typeCode(page);
  await tapAgain(app, '确定');
  await expect(page.getByText('设置成功')).toBeVisible();
  await expect(dialog).toHaveCount(0);
  await page.reload();
  await expect(app.button('工作台')).toBeVisible();
  await expect(dialog).toHaveCount(0);
});

test("doesn't ask again when the initial password was replaced elsewhere", async ({ app, page }) => {
  const dialog = page.getByRole('dialog', { name: '设置登录密码' });
  await app.open();
  await app.signIn('13800000006');
  await expect(dialog).toBeVisible();
  await app.replaceDefaultPassword();
  const known = page.waitForResponse(/accountSceneInfo/);
  await page.reload();
  await (await known).finished();
  await app.button('我的').tap();
  await expect(app.button('商品管理')).toBeVisible();
  await expect(dialog).toHaveCount(0);
});

test('logs out after a password change, and rejects the old password', async ({ app, page }) => {
  await openSample(app, page, '13800000001', '用原密码修改');
  await field(page, '原密码').fill('Vesmo12345');
  await typeTwice(page, '新密码', 'Diesel2025');
  await app.button('确认修改').tap();
  await expect(page.getByText('原密码错误')).toBeVisible();
  await field(page, '原密码').fill('Vesmo1234');
  await tapAgain(app, '确认修改');
  await expect(page.getByText('操作成功')).toBeVisible();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
  await app.signIn('13800000001');
  await expect(page.getByText('手机号或密码错误')).toBeVisible();
});

test('sets the first trade password once, then asks for it', async ({ app, page }) => {
  await openSample(app, page, '13800000006', '设置交易密码');
  await app.button('获取验证码').tap();
  await expect(page.getByText('验证码获取成功')).toBeVisible();
  await typeCode(page);
  await typeTwice(page, '交易密码', '246801');
  await field(page, '确认交易密码').fill('246802');
  await app.button('下一步').tap();
  await expect(page.getByText('两次输入交易密码不一致')).toBeVisible();
  await field(page, '确认交易密码').fill('246801');
  await expect(page.getByText('两次输入交易密码不一致')).toHaveCount(0);

  // Going back only closes the loading box. A second tap must not send the form again.
  await app.trouble({ path: tradePasswordPath, delay: 1500, drop: 'answered' });
  await tapAgain(app, '下一步');
  await expect(page.getByRole('status', { name: '设置中...' })).toBeVisible();
  await page.goBack();
  await tapAgain(app, '下一步');
  await expect(page.getByText('操作成功')).toBeVisible();
  await expect(page.getByRole('heading', { name: '交易密码', exact: true })).toBeVisible();
  expect(await app.countRequests(tradePasswordPath)).toBe(1);

  await field(page, '交易密码').last().fill('111111');
  await expect(page.getByRole('alertdialog', { name: '交易密码错误' })).toBeVisible();
  await app.button('重试').tap();
  await expect(field(page, '交易密码').last()).toBeFocused();
  await page.keyboard.type('246801');
  await expect(page.getByText('true')).toBeVisible();
  await expect(app.button('设置交易密码')).toBeVisible();
});

test("sends the code for a new trade password to the owner's phone", async ({ app, page }) => {
  await openSample(app, page, '13800000002', '验证交易密码');
  await app.button('忘记密码').tap();
  await expect(field(page, '手机号')).toHaveValue('138****0001');
  await app.button('获取验证码').tap();
  await expect(page.getByText('验证码获取成功')).toBeVisible();
  await typeCode(page);
  await typeTwice(page, '交易密码', '246801');
  await app.button('下一步').tap();
  await expect(page.getByRole('heading', { name: '修改交易密码' })).toHaveCount(0);
  await field(page, '交易密码').fill('246801');
  await expect(page.getByText('true')).toBeVisible();
});

test('moves an account to an unused phone number, also for its staff', async ({ app, page, browser }) => {
  const staff = new App(await (await browser.newContext()).newPage(), app.address);
  await staff.open();
  await staff.signIn('13800000002');
  await staff.button('我的').tap();
  await expect(staff.page.getByText('账户总余额(元)12,680.50')).toBeVisible();

  await openSample(app, page, '13800000001', '修改手机号');
  await field(page, '手机号').fill('13800000002');
  await app.button('获取验证码').tap();
  await expect(page.getByText('手机号已注册')).toBeVisible();
  await field(page, '手机号').fill('13900000001');
  await app.button('获取验证码').tap();
  await expect(page.getByText('验证码获取成功')).toBeVisible();
  await typeCode(page);
  await app.trouble({ path: '/adapter/v1/user/edit/:id', drop: 'answered' });
  await app.button('确认').tap();
  await expect(page.getByText('修改成功')).toBeVisible();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
  // Wait until the previous page has finished its closing animation.
  await expect(page.getByLabel('手机号')).toHaveCount(1);
  await app.signIn('13900000001');
  await expect(app.button('工作台')).toBeVisible();

  // For a member of staff, the app checks whether the owner has a trade password.
  await staff.button('提现').tap();
  await expect(staff.page.getByRole('heading', { name: '提现金额' })).toBeVisible();
});
