import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

/**
 * Sends a notice to the owner of the demo site. The possible actions are listed in
 * local-platform/notices/noticeKinds.ts.
 */
const notify = ({ page, address }: App, action: string) =>
  page.request.post(`${address}/platform/control/notices`, { data: { phone: '13800000001', action } });

const ticker = (page: Page) => page.getByRole('button', { name: /【.+通知】/ });
const dot = (page: Page) => page.getByRole('button', { name: '我的' }).getByLabel('有未读消息');
const notices = (page: Page) => page.getByRole('article');

/** Opens the message centre and scrolls until the second page of notices has loaded. */
async function readOlderNotices(app: App): Promise<void> {
  await app.open();
  await app.signIn('13800000001');
  await ticker(app.page).tap();
  await expect(notices(app.page).first()).toContainText('支付通知');
  await notices(app.page).nth(9).scrollIntoViewIfNeeded();
  await expect(notices(app.page)).toHaveCount(20);
}

test('shows a new notice on the home page and among the messages', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(ticker(page)).toContainText('下单支付成功');
  await expect(dot(page)).toHaveCount(0);
  await notify(app, 'supplier_withdraw_success');
  await expect(ticker(page)).toContainText('提现成功，提现金额：5000.00元');
  await expect(dot(page)).toBeVisible();
  await notify(app, 'site_cooperative_apply_approval');
  await expect(ticker(page)).toContainText('【业务通知】线路合作审批通知');

  await app.trouble({ path: '/message/get-system-message', status: 502 });
  await ticker(page).tap();
  await app.button('加载失败，点击重试').tap();
  await expect(notices(page).first()).toContainText('申请线路：西安市雁塔区 → 郑州市管城回族区');
  await expect(notices(page).nth(1)).toContainText('提现金额：5000.00元（服务费：27元）');
  await app.button('返回').tap();
  await expect(ticker(page)).toBeVisible();
  await expect(dot(page)).toHaveCount(0);
});

test('keeps the list in place for new notices, and marks them unread', async ({ app, page }) => {
  await readOlderNotices(app);
  // If the request for a new notice fails, the notice stays unread until a later request succeeds. Two
  // requests have to fail, because the home page underneath sends one, too.
  const unread = app.button('系统 有未读消息');
  await app.trouble({ path: '/message/get-system-message', status: 502, times: 2 });
  await notify(app, 'site_unbind_cloud_voice');
  await expect(page.getByText('无效请求')).toBeVisible();
  await notify(app, 'site_bind_cloud_voice');
  await expect(notices(page)).toHaveCount(22);
  await expect(notices(page).first()).not.toBeInViewport();
  await expect(unread).toBeVisible();
  await unread.tap();
  await expect(notices(page).first()).toBeInViewport();
  await expect(notices(page).first()).toContainText('云喇叭绑定成功');
  await expect(unread).toHaveCount(0);

  await app.button('聊天').tap();
  await notify(app, 'supplier_withdraw_fail');
  await expect(unread).toBeVisible();
  await expect(page.getByRole('heading', { name: '聊天' })).toBeVisible();
  await unread.tap();
  await expect(notices(page).first()).toContainText('提现失败');
  await expect(unread).toHaveCount(0);
  await app.button('返回').tap();
  await expect(ticker(page)).toContainText('提现失败');
  await expect(dot(page)).toHaveCount(0);
});

test('keeps the scroll position when many notices arrive after reconnecting', async ({ app, page }) => {
  await readOlderNotices(app);
  await app.clearAnchors();
  const read = await notices(page).nth(8).elementHandle();
  const place = async () => Math.round((await read?.boundingBox())?.y ?? 0);
  const before = await place();
  await page.context().setOffline(true);
  for (let count = 0; count < 24; count++) await notify(app, 'site_bind_cloud_voice');
  const requests = await app.countRequests('/message/get-system-message');
  await page.context().setOffline(false);
  await expect(notices(page)).toHaveCount(44);
  expect(Math.abs((await place()) - before)).toBeLessThan(2);
  // The list and the home page underneath send a few requests each, not one for each notice.
  expect((await app.countRequests('/message/get-system-message')) - requests).toBeLessThan(12);
});

test('shows notices after reconnecting that arrived while offline', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await notify(app, 'supplier_withdraw_apply');
  await expect(ticker(page)).toContainText('提现申请已提交');
  await page.context().setOffline(true);
  await notify(app, 'supplier_withdraw_success');
  await page.context().setOffline(false);
  await expect(ticker(page)).toContainText('提现成功');
});
