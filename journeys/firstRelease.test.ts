import { expect, test } from './app.ts';

test("publishes a site's first advertisement although the service sends no list", async ({ app, page }) => {
  const records = '/site-goods-sku-bargain-prices/sites/:siteId';
  await app.trouble({ path: records, code: '0', data: null, times: 'always' });
  await app.open();
  await app.signIn('13800000006', await app.replaceDefaultPassword());
  await app.button('我的').tap();
  await app.button('营销记录').tap();
  await expect(page.getByText('暂无数据')).toBeVisible();

  await app.button('发布营销').last().tap();
  await page.getByLabel('营销内容').fill('开业酬宾');
  await app.button(/^营销期限/).tap();
  await page.getByRole('tab', { name: '选持续时间' }).tap();
  await page.getByRole('option', { name: '7天', exact: true }).tap();
  await app.button('确定').tap();
  await app.button('发布并推广').tap();
  const success = page.getByRole('dialog', { name: '发布并推广成功' });
  await expect(success).toBeVisible();
  await app.endTrouble();
  await success.getByText('查看营销记录').tap();
  await expect(page.getByRole('article')).toContainText('开业酬宾');
});
