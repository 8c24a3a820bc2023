import { expect, test } from './app.ts';

test('announces a coming version once, with a link to the details', async ({ app, page }) => {
  const control = (path: string, data: object) =>
    page.request.post(`${app.address}/platform/control/${path}`, { data });
  await control('announce-update', {
    versionNum: '1.9',
    content: '<p>新版本即将上线</p><script>document.body.textContent = ""</script>',
    skipFlag: true,
    url: `${app.address}/platform/web/trovik_privacy_policy.html`,
  });
  await app.open();
  await app.signIn('13800000001');
  const notice = page.getByRole('dialog', { name: '预更新通知' });
  await expect(notice.frameLocator('iframe').getByText('新版本即将上线')).toBeVisible();
  await notice.getByRole('button', { name: '查看详情' }).tap();
  await expect(page.getByRole('heading', { name: '预更新详情' })).toBeVisible();
  await expect(notice).toHaveCount(0);

  // The app shows only one dialog at a time. If the notice opened again, the update dialog couldn't.
  await control('offer-update', { versionNumber: '1.8', isForceUpdate: 1 });
  await page.reload();
  const update = page.getByRole('dialog', { name: '发现新版本' });
  await expect(update).toBeVisible();
  await expect(page.getByRole('button', { name: '下次再说' })).toHaveCount(0);

  // In a browser, the button reloads the page. If the server still has the old version, the user can go on.
  const checked = page.waitForResponse('**/getLastVersion');
  await app.button('立即更新').tap();
  await checked;
  await page.waitForTimeout(1500);
  await expect(update).toHaveCount(0);
  await app.button('订单').tap();
  await expect(page.getByText('订单统计')).toBeVisible();
});
