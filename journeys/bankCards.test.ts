import { expect, test } from './app.ts';

const cardsPath = '/digital-accounts/:id/digital-card-relations';

test("shows the owner's bank cards with masked numbers, after retries", async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  await app.trouble({ path: cardsPath, code: '1', message: '系统繁忙' });
  await page.getByRole('button', { name: '银行卡' }).tap();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await expect(page.getByText('暂无银行卡')).toHaveCount(0);
  await app.trouble({ path: cardsPath, code: '0', data: { list: null, pages: 3 } });
  await app.button('加载失败，点击重试').tap();
  await expect.poll(() => app.countRequests('/digital-card-relations')).toBe(2);
  await app.betweenTaps();
  await app.button('加载失败，点击重试').tap();
  await expect(page.getByText('6222 **** **** 4567')).toBeVisible();
  await expect(page.getByRole('heading', { name: '邮储银行' })).toBeVisible();

  await page.goBack();
  await app.trouble({ path: cardsPath, code: '0', data: { list: [], pages: 0 } });
  await page.getByRole('button', { name: '银行卡' }).tap();
  await app.button('联系客服添加').tap();
  await expect(page.getByText('您还未添加银行卡，请联系客服进行添加。')).toBeVisible();
});
