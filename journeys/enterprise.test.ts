/*
 * Leads a site owner through the steps for payments with Alipay, and checks the ways in which they
 * can fail. Each step unlocks the next: the account is marked as opened, then the authorisation is
 * given, then the agreement is signed. The tests therefore check the disabled buttons as well as
 * the messages. Two shorter tests cover copying a link without the clipboard API and a user who
 * has no site.
 */
import { expect, test } from './app.ts';

test('sets up payments through Alipay, from authorisation to agreement', async ({ app, page, context }) => {
  // The test reads the copied link back from the clipboard, which needs a permission of its own.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await app.open();
  // The password is replaced first, as the argument is awaited before `signIn` is called.
  await app.signIn('13800000006', await app.replaceDefaultPassword());
  await app.button('我的').tap();
  const steps = page.getByRole('listitem');
  const authorisation = steps.filter({ hasText: '站点开通支付宝企业码业务' }).getByRole('button');
  const agreement = steps.filter({ hasText: '站点完成支付宝用户协议签约' }).getByRole('button');
  await expect(authorisation).toBeDisabled();

  await page.getByRole('button', { name: '乐企 税务直连' }).tap();
  // The request breaks off in the browser, but the user must still get the message that the
  // marking succeeded.
  await app.trouble({ path: '/enterprise-code-flag', drop: 'answered' });
  await app.button('我已线下完成，标记已开通').tap();
  await expect(page.getByText('标记完成')).toBeVisible();

  // After cancelling in Alipay, the user can try again.
  await authorisation.tap();
  // Cancels on the page that the previous tap opened.
  await app.button('取消').tap();
  await expect(page.getByText('已取消支付宝授权')).toBeVisible();
  await app.trouble({ path: '/enterprise-invite', code: '1', message: '企业信息审核中' });
  await authorisation.tap();
  await app.button('同意授权').tap();
  await expect(page.getByText('企业信息审核中')).toBeVisible();
  await authorisation.tap();
  await app.button('同意授权').tap();
  // Agreeing alone isn't enough. The agreement stays locked until the company is verified through
  // the link.
  await expect(agreement).toBeDisabled();

  // The link is kept after a restart. The owner can start again, whether or not the link still works.
  await expect(app.button('获取授权链接')).toBeVisible();
  await page.reload();
  await app.button('我的').tap();
  await expect(app.button('获取授权链接')).toBeVisible();
  // If nothing is stored, parsing the empty string throws, and the test stops here rather than
  // continuing with a broken site.
  const site = await page.evaluate(() => JSON.parse(localStorage.getItem('siteInfo') ?? ''));
  // Keeps the real site and changes only its status, so the page differs in nothing else.
  const failed = { ...site, enterpriseCodeStatus: 'AUTH_FAIL' };
  await app.trouble({ path: '/site/api/sites/user/:id', code: '0', data: failed, times: 'always' });
  // Leaving the tab and returning makes the page pick up the changed status.
  await app.button('工作台').tap();
  await app.button('我的').tap();
  await app.button('重新授权').tap();
  await app.button('同意授权').tap();
  await expect(page.getByText('企业入驻邀请创建成功')).toBeVisible();
  await expect(app.button('重新授权')).toBeEnabled();
  await app.endTrouble();

  await app.betweenTaps();
  await app.button('获取授权链接').tap();
  await app.button('复制链接').tap();
  await expect(page.getByText('复制成功')).toBeVisible();
  const computer = await context.newPage();
  // Opens exactly what was copied, so a wrong or incomplete link would fail here.
  await computer.goto(await page.evaluate(() => navigator.clipboard.readText()));
  await computer.getByRole('button', { name: '完成企业认证' }).click();
  await expect(computer.getByText('已完成')).toBeVisible();
  await computer.close();
  await app.button('关闭').tap();
  // The first page has to notice the verification that happened in another window, without a
  // reload.
  await expect(app.button('已授权')).toBeVisible();

  await agreement.tap();
  // Wait, because a page that has just opened ignores taps.
  await page.locator('iframe').tap({ trial: true });
  const frame = page.frameLocator('iframe');
  await frame.getByRole('button', { name: '同意并签约' }).tap();
  await expect(frame.getByText('已完成')).toBeVisible();
  await app.button('返回').tap();
  await expect(agreement).toHaveText('已授权');
});

test('copies a link in browsers that block the clipboard API', async ({ app, page, context }) => {
  // Only reading is granted. The API can't write then, so the app has to copy in another way,
  // while the test can still check the result.
  await context.grantPermissions(['clipboard-read']);
  const pcInviteUrl = 'https://pay.example/invitation';
  // Runs before the app's own scripts, so the invitation is already stored when the app starts. It
  // has to be registered before `open`.
  await page.addInitScript(
    (invitation) => localStorage.setItem('enterpriseInvitation', invitation),
    JSON.stringify({ pcInviteUrl }),
  );
  await app.open();
  await app.signIn('13800000006', await app.replaceDefaultPassword());
  await app.button('我的').tap();
  await app.button('获取授权链接').tap();
  await app.button('复制链接').tap();
  await expect(page.getByText('复制成功')).toBeVisible();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(pcInviteUrl);
});

test("doesn't mark an Alipay account as opened without a site", async ({ app, page }) => {
  // Opened directly and without a login, so no site is known.
  await page.goto(`${app.address}/#/enterprise_alipay_tutorial`);
  await app.button('我已线下完成，标记已开通').tap();
  await expect(page.getByText('标记开通失败')).toBeVisible();
  await expect(app.button('我已线下完成，标记已开通')).toBeEnabled();
  // The failure must be found in the app itself, before any request is sent.
  expect(await app.countRequests('/enterprise-code-flag')).toBe(0);
});
