import { expect, test } from './app.ts';

test('the notice of a coming version is shown once and leads to its details', async ({ app, page }) => {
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

  // There is room for one dialog only: a notice that came again would keep the update away.
  await control('offer-update', { versionNumber: '1.8', isForceUpdate: 1 });
  await page.reload();
  await expect(page.getByRole('dialog', { name: '发现新版本' })).toBeVisible();
  await expect(page.getByRole('button', { name: '下次再说' })).toHaveCount(0);
});
