import { expect, test } from './app.ts';

const applicationPath = '/site/api/site-establish-applys/user/:id';

test('opens the main page only when an application was approved', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000004');
  const refresh = page.getByRole('button', { name: '刷新页面' });
  await refresh.tap();
  await app.trouble({ path: applicationPath, drop: true });
  await refresh.tap();
  await expect(page.getByText('网络错误')).toBeVisible();
  await expect(page.getByRole('heading', { name: '审核中' })).toBeVisible();
  await app.trouble({ path: applicationPath, code: '0' });
  await app.trouble({ path: '/site/api/sites/user/:id', code: '0', data: { id: '77' } });
  await refresh.tap();
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  // All following requests use the new site.
  expect(await page.evaluate(() => localStorage.getItem('siteInfo'))).toContain('"id":"77"');
});

test('shows a rejected applicant the reason and lets them log out', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000005');
  await app.button('修改申请信息').tap();
  await page.getByLabel('法人身份证').fill('610111198504172324');
  await page.reload();
  await expect(page.getByLabel('拒绝原因')).not.toHaveValue('');
  await page.getByRole('button', { name: '退出登录' }).tap();
  await page.goBack();
  await page.getByRole('button', { name: '暂不退出' }).tap();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await page.getByRole('button', { name: '退出登录' }).tap();
  await page.getByRole('button', { name: '确定退出' }).tap();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toMatch(/siteInfo|610111198504172324/);
});
