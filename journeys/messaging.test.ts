import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

const driverWrites = async ({ page, address }: App, text = '还有多久能加上油？') => {
  const data = { phone: '13800000001', from: '陕AD07715', text };
  await page.request.post(`${address}/platform/control/messages`, { data });
};

/** The red dot on the tab 我的. */
const dot = (page: Page) => page.getByRole('navigation').getByRole('img', { name: '有未读消息' });

/** Messaging starts after everything else, which takes long on a busy machine. */
const patient = { timeout: 30_000 };

/** Logs in and waits until messages can arrive. */
async function signIn(app: App, phone = '13800000001') {
  const isListening = app.page.waitForResponse(/fetchConversations/, patient);
  await app.signIn(phone);
  await isListening;
}

test('shows the unread dot for a new message in all windows', async ({ app, page, context }) => {
  await app.open();
  await signIn(app);
  const second = await context.newPage();
  const isListening = second.waitForResponse(/fetchConversations/, patient);
  await second.goto(app.address);
  await isListening;
  await expect(dot(page)).toHaveCount(0);
  await driverWrites(app);
  await expect(dot(page)).toBeVisible({ timeout: 5000 });
  await expect(dot(second)).toBeVisible({ timeout: 5000 });
});

test('receives messages after reconnecting that arrived while offline', async ({ app, page, context }) => {
  await app.open();
  await signIn(app);
  await context.setOffline(true);
  await driverWrites(app);
  await context.setOffline(false);
  await expect(dot(page)).toBeVisible();
  // The connection was lost, and a new one has delivered the message.
  expect(await app.countRequests('/sdk/connect')).toBe(2);
});

test('shows no messages of the previous user after a logout', async ({ app, page }) => {
  await app.open();
  await signIn(app);
  await driverWrites(app);
  await expect(dot(page)).toBeVisible();
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '设置' }).tap();
  await page.getByRole('button', { name: '退出登录' }).tap();
  await page.getByRole('button', { name: '确定退出' }).tap();
  await expect(page.getByLabel('手机号')).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('loginImInfo'))).toBeNull();

  await signIn(app, '13800000006');
  await driverWrites(app);
  await app.betweenTaps();
  await expect(dot(page)).toHaveCount(0);
});

test('logs in without the messaging service, and connects later', async ({ app, page }) => {
  await app.open();
  await app.trouble({ path: '/account/import-account', status: 503, times: 'always' });
  const rejected = page.waitForResponse(/import-account/, patient);
  await app.signIn('13800000001');
  await rejected;
  await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
  await driverWrites(app);
  await app.endTrouble();
  await expect(dot(page)).toBeVisible();
});

test('renews a rejected messaging signature, and asks the user if that fails', async ({ app, page }) => {
  await app.open();
  await signIn(app);
  await driverWrites(app);
  await app.trouble({ path: '/sdk/connect', status: 403 });
  await page.reload();
  await expect(dot(page)).toBeVisible(patient);
  expect(await app.countRequests('/login-signature')).toBe(2);

  // If the user refuses to retry, messages arrive nevertheless.
  for (const button of ['重试', '取消']) {
    await app.trouble({ path: '/sdk/connect', status: 403, times: 2 });
    await page.reload();
    await page
      .getByRole('alertdialog', { name: '超时了' })
      .getByRole('button', { name: button })
      .tap(patient);
    await expect(dot(page)).toBeVisible();
  }
});
