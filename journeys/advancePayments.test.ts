import { expect, test } from './app.ts';

test("shows a site's prepayments, their receipts and the remaining balance", async ({ app, page }) => {
  const receipt = app.button('查看回单');
  // Otherwise the app would first ask for a new password.
  await page.request.put(`${app.address}/platform/user/user-center/adapter/v3/user/edit/password`, {
    data: { accountName: '13800000006', type: 2, oldPassword: 'Vesmo1234', password: 'Vesmo5678' },
  });
  await app.open();
  await app.signIn('13800000006', 'Vesmo5678');
  await app.button('我的').tap();
  await page.getByRole('button', { name: '预付款余额(元) 48,260.75' }).tap();
  await expect(page.getByText('预付款总金额(元)150,000.00')).toBeVisible();

  // The receipts are a picture, none, and a PDF file.
  const payments = page.getByRole('article');
  await expect(payments).toContainText([/收款.*\+￥50,000.00/, /退回.*-￥10,000.00/, /收款/, /收款/]);
  await payments.first().getByRole('button').tap();
  await expect(page.getByRole('heading', { name: '预付款付款' })).toBeVisible();
  await expect(page.getByText('+50,000.00')).toBeVisible();
  await receipt.tap();
  await expect(page.getByText('1/1')).toBeVisible();
  await page.goBack();
  await page.goBack();
  await payments.nth(1).getByRole('button').tap();
  await expect(page.getByText('暂无回单')).toBeVisible();
  // The site has paid this.
  await expect(page.getByText('+10,000.00')).toHaveCount(0);
  await page.goBack();
  await payments.nth(2).getByRole('button').tap();
  await receipt.tap();
  await expect(page.getByRole('heading', { name: '电子回单' })).toBeVisible();
  await expect(page.locator('canvas')).toBeVisible();
  for (let pages = 3; pages; pages--) await page.goBack();

  await app.button('核销').tap();
  await page.getByLabel('核销券码').fill('88000006');
  await app.button('确认核销').tap();
  await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByText('核销成功')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('button', { name: '预付款余额(元) 48,220.85' })).toBeVisible();
  await app.button('收支记录').tap();
  await page.getByRole('button', { name: /^预付款核销提现 ?39.90/ }).tap();
  await expect(page.getByRole('heading', { name: '预付款扣回' })).toBeVisible();
  await expect(page.getByText('电子回单')).toHaveCount(0);
});
