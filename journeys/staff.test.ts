import { expect, test } from './app.ts';

const staffPath = '/adapter/v1/staff';

test.beforeEach(async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  await page.getByRole('button', { name: '我的' }).tap();
});

test('adds, edits and deletes a member of staff', async ({ app, page }) => {
  const sheet = page.getByRole('dialog');
  await expect(page.getByText('李晓梅 13800000002')).toBeVisible();
  await page.getByRole('button', { name: '员工管理' }).tap();
  await expect(page.getByText('王建国', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: '添加员工', exact: true }).tap();

  await sheet.getByLabel('登录账号').fill('139 0000 0007');
  await sheet.getByLabel('员工姓名').fill('欧阳😀建国庆五');
  await expect(sheet.getByLabel('员工姓名')).toHaveValue('欧阳建国庆');
  await app.betweenTaps();
  await sheet.getByRole('button', { name: '确定添加' }).tap();
  await expect(page.getByText('添加成功')).toBeVisible();
  await expect(page.getByText('13900000007', { exact: true })).toBeVisible();

  await page.getByRole('button', { name: '编辑 欧阳建国庆' }).tap();
  await sheet.getByLabel('员工姓名').fill('欧阳庆');
  await expect(sheet.getByRole('button', { name: '保存' })).toBeDisabled();
  await sheet.getByRole('button', { name: '获取验证码' }).tap();
  await expect(page.getByText('验证码获取成功')).toBeVisible();
  await sheet.getByLabel('验证码').fill('654321');
  await sheet.getByRole('button', { name: '保存' }).tap();
  await expect(page.getByText('验证码错误')).toBeVisible();
  await sheet.getByLabel('验证码').fill('123456');
  await expect(page.getByText('验证码错误')).toHaveCount(0);
  await sheet.getByRole('button', { name: '保存' }).tap();
  await expect(page.getByText('编辑成功')).toBeVisible();
  await expect(sheet).toHaveCount(0);

  await page.getByRole('button', { name: '删除 欧阳庆' }).tap();
  await page.getByRole('button', { name: '取消' }).tap();
  await page.getByRole('button', { name: '删除 欧阳庆' }).tap();
  await page.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('删除成功')).toBeVisible();
  await expect(page.getByText('欧阳庆')).toHaveCount(0);

  await page.getByRole('button', { name: '删除 李晓梅' }).tap();
  await page.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('暂无员工信息', { exact: true })).toBeVisible();
  await page.goBack();
  await expect(page.getByText('暂无员工信息+ 添加员工')).toBeVisible();
});

test('keeps a phone number that was changed elsewhere while editing the name', async ({ app, page }) => {
  const responded = page.waitForResponse(/staff\/getList/);
  await page.getByRole('button', { name: '员工管理' }).tap();
  const { data } = await (await responded).json();
  await page.getByRole('button', { name: '编辑 李晓梅' }).tap();
  await app.elsewhere('PUT', `/platform/user/user-center${staffPath}`, {
    ...data.list[0],
    accountName: '13900000009',
    telephoneNum: '13900000009',
  });
  const sheet = page.getByRole('dialog');
  await sheet.getByLabel('员工姓名').fill('李小梅');
  await sheet.getByRole('button', { name: '获取验证码' }).tap();
  await expect(page.getByText('验证码获取成功')).toBeVisible();
  await sheet.getByLabel('验证码').fill('123456');
  await sheet.getByRole('button', { name: '保存' }).tap();
  await expect(page.getByText('编辑成功')).toBeVisible();
  await expect(page.getByText('13900000009', { exact: true })).toBeVisible();
});

test('rejects a phone number with an account, and checks a lost response', async ({ app, page }) => {
  const sheet = page.getByRole('dialog', { name: '添加员工' });
  const submit = sheet.getByRole('button', { name: '确定添加' });
  await page.getByRole('button', { name: '添加员工' }).tap();
  await sheet.getByLabel('员工姓名').fill('钱进');
  await sheet.getByLabel('登录账号').fill('1380000000');
  await expect(submit).toBeDisabled();
  await sheet.getByLabel('登录账号').fill('13800000003');
  await submit.tap();
  await expect(page.getByText('该员工账号已在平台存在')).toBeVisible();
  await page.getByRole('button', { name: '暂不添加' }).tap();

  await sheet.getByLabel('登录账号').fill('13900000008');
  await app.trouble({ path: staffPath, drop: 'answered' });
  await submit.tap();
  await expect(page.getByText('添加成功')).toBeVisible();
  await expect(sheet).toHaveCount(0);
  await expect(page.getByText('钱进 13900000008')).toBeVisible();

  await page.getByRole('button', { name: '员工管理' }).tap();
  await app.trouble({ path: `${staffPath}/:id`, method: 'DELETE', drop: 'answered' });
  await page.getByRole('button', { name: '删除 钱进' }).tap();
  await page.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByText('删除成功')).toBeVisible();
  await expect(page.getByRole('button', { name: '删除 钱进' })).toHaveCount(0);
});
