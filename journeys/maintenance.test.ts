import { expect, test } from './app.ts';

test('shows the maintenance page after any request until the service is back', async ({ app, page }) => {
  const inAnHour = new Date(Date.now() + 3_600_000).toLocaleString('sv');
  const data = { startTime: '2026-01-05 01:30:00', endTime: inAnHour };
  const paths = ['/condition/list', '/user/device', '/digital-accounts/balance'];
  for (const path of paths) await app.trouble({ path, code: -24, data });
  await app.open();
  await app.signIn('13800000001');
  const notice = page.getByRole('heading', { name: 'Vesmo停服公告' });
  await expect(page.getByText('我们将于01月05日 01:30起')).toBeVisible();
  await page.goBack();
  // Wait for all responses with this code, because a later one would open the page again.
  for (const path of paths) await expect.poll(() => app.countRequests(path)).toBeGreaterThan(0);

  await app.trouble({ path: '/check-token', times: 2, code: -24, data });
  await page.getByRole('button', { name: '我已知悉' }).tap();
  await expect(page.getByText(/^服务升级中，预计\[.+\]开放，敬请期待！$/)).toBeVisible();
  await expect(notice).toHaveCount(1);

  await page.getByRole('button', { name: '关闭' }).tap();
  await expect(notice).toHaveCount(0);
  // The data of the tab 我的, which couldn't be loaded during the maintenance, is already there.
  await expect(page.getByText('账户总余额(元)12,680.50')).toBeAttached();
  await page.getByRole('button', { name: '订单' }).tap();
});
