import { expect, test } from './app.ts';

const treePath = '/transport/api/position-dices';
const smsPath = '/v1/sms/sendVerificationCode';

test('selects a province and then a city, and allows to go back', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/regions`);
  const sheet = page.getByRole('dialog');
  const inSheet = (name: string) => sheet.getByRole('button', { name, exact: true });

  // The sheet opens with the cities of the current province. The current city is marked and in view.
  await app.button('宝鸡市').tap();
  await expect(inSheet('宝鸡市').last()).toHaveAttribute('aria-pressed', 'true');
  await inSheet('陕西省').tap();
  await expect(inSheet('陕西省').last()).toBeInViewport();
  await inSheet('重庆市').tap();
  await inSheet('县').tap();
  await expect(sheet).toHaveCount(0);
  await expect(page.getByText('"cityCode":"5002","cityName":"重庆市"')).toBeVisible();

  await app.button('深圳市').tap();
  await expect(inSheet('选择省份')).toBeVisible();
  await expect(inSheet('广东省')).toBeInViewport();
  await expect(inSheet('广东省')).toHaveAttribute('aria-pressed', 'false');
  await page.goBack();
  await expect(sheet).toHaveCount(0);
});

test('clears city and district in a form when the province changes', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/regions`);
  const cell = (name: string) => app.button(name).last();
  await expect(cell('朝阳区')).toBeVisible();
  await cell('北京市').tap();
  await page.getByRole('dialog').getByRole('button', { name: '陕西省' }).tap();
  await expect(cell('选择市')).toBeVisible();
  await cell('选择区').tap();
  await expect(page.getByText('请先选择市')).toBeVisible();
});

test('retries a failed request for the regions, and stores them for later', async ({ app, page }) => {
  const open = () => app.button('省市').tap();
  const sheet = page.getByRole('dialog');
  await app.trouble({ path: treePath, drop: true, times: 2 });
  await page.goto(`${app.address}/#/samples/regions`);
  await expect.poll(() => app.countRequests(treePath)).toBe(1);
  await open();
  await expect(page.getByText('网络错误')).toBeVisible();
  await expect(sheet).toHaveCount(0);
  await app.betweenTaps();
  await open();
  await expect(sheet).toBeVisible();

  await app.trouble({ path: treePath, drop: true, times: 2 });
  await page.reload();
  await open();
  await expect(sheet).toBeVisible();
});

test('sends one code a minute to a phone number, unless sending failed', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/countdown`);
  const phone = page.getByLabel('手机号');
  const send = page.getByRole('button', { name: /获取验证码|^\d+s$/ });

  await app.trouble({ path: smsPath, code: 1, message: '发送过于频繁' });
  await send.first().tap();
  await expect(page.getByText('发送过于频繁')).toBeVisible();
  await expect(page.getByText('发送过于频繁')).toHaveCount(0);
  await app.trouble({ path: smsPath, delay: 500 });
  await send.first().dblclick();
  await expect(send.first()).toHaveText(/^\d+s$/);
  expect(await app.countRequests(smsPath)).toBe(2);

  await expect(send.first()).toBeDisabled();
  await phone.fill('13900000000');
  await expect(send.first()).toBeEnabled();
  await send.last().tap();
  await expect(page.getByText('手机号未注册')).toBeVisible();
  expect(await app.countRequests(smsPath)).toBe(2);
});
