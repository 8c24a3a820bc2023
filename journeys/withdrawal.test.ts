import { type App, expect, test } from './app.ts';

const createPath = '/transaction/api/withdraw-records';

async function openWithdrawal(app: App): Promise<void> {
  await app.open();
  await app.signIn('13800000001');
  await returnToWithdrawal(app);
}

async function returnToWithdrawal({ page }: App): Promise<void> {
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '提现' }).tap();
  await expect(page.getByText('工商银行(4567)')).toBeVisible();
}

/** The page 我的 underneath has a button with the same name. */
const submitIn = ({ page }: App) => page.getByRole('button', { name: '提现', exact: true }).last();

const amountIn = ({ page }: App) => page.getByRole('textbox', { name: '提现金额' });

async function confirm(app: App, password = '135790'): Promise<void> {
  await submitIn(app).tap();
  await enter(app, password);
}

async function enter({ page }: App, password: string): Promise<void> {
  const sheet = page.getByRole('dialog', { name: '请输入交易密码' });
  for (const digit of password) await sheet.getByRole('button', { name: digit }).tap();
}

test('sends one withdrawal to the selected card, none with a wrong password', async ({ app, page }) => {
  await openWithdrawal(app);
  await page.getByText('工商银行(4567)').tap();
  await page.getByText('建设银行 (4321)').tap();
  await amountIn(app).fill('20000');
  await expect(amountIn(app)).toHaveValue('12680.5');
  await app.button('清空').tap();
  await expect(amountIn(app)).toBeFocused();
  await amountIn(app).pressSequentially('1,200');
  await expect(page.getByText('¥7.20¥4.20')).toBeVisible();

  // Going back closes the sheet, not the page.
  await submitIn(app).tap();
  await expect(page.getByRole('dialog', { name: '请输入交易密码' })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog', { name: '请输入交易密码' })).toHaveCount(0);
  await app.betweenTaps();
  // An impatient user taps twice.
  await submitIn(app).dblclick();
  await enter(app, '000000');
  await expect(page.getByText('交易密码错误，请重新输入')).toBeVisible();
  await app.button('重试').tap();
  // Wait until the sheet with the wrong password has closed.
  await app.betweenTaps();
  await enter(app, '135790');
  await expect(page.getByText('提现成功')).toBeVisible();

  await expect(page.getByText('余额提现-到建设银行')).toBeVisible();
  await expect(page.getByText('1,204.20')).toBeVisible();
  await expect(page.getByText('处理中')).toBeVisible();
  expect(await app.countRequests(createPath)).toBe(1);
  await page.goBack();
  await expect(amountIn(app)).toHaveValue('');
  await page.goBack();
  await expect(page.getByText('账户总余额(元)11,476.30')).toBeVisible();
});

test('keeps the amount when a withdrawal is rejected, and shows new fees', async ({ app, page }) => {
  await openWithdrawal(app);
  await amountIn(app).fill('1000');
  await expect(page.getByText('¥6.00¥3.00')).toBeVisible();
  await app.trouble({
    path: '/financial/withdrawal-check',
    code: 'WITHDRAW_CHECK_ERR_03',
    message: '服务费已更新',
  });
  await app.trouble({
    path: '/business/user-withdraw-config',
    code: '0',
    data: { withdrawCommissionEnable: true, withdrawCommissionRate: 8, withdrawFreeAmount: 0 },
  });
  await submitIn(app).tap();
  await expect(page.getByText('服务费已更新')).toBeVisible();
  await expect(page.getByText('服务费¥8.00')).toBeVisible();

  await app.trouble({ path: '/financial/withdrawal-check', code: '0' });
  await app.trouble({ path: createPath, code: '1', message: '银行系统维护中' });
  await app.betweenTaps();
  await confirm(app);
  await expect(page.getByText('银行系统维护中')).toBeVisible();
  await expect(amountIn(app)).toHaveValue('1000');

  // This response contains no record ID.
  await app.trouble({ path: '/financial/withdrawal-check', code: '0' });
  await app.trouble({ path: createPath, code: '0', data: { tradeNumber: 'LS1' } });
  await app.betweenTaps();
  await confirm(app);
  await expect(page.getByText('流水号LS1')).toBeVisible();
  await expect(page.getByText('-1,000.00')).toBeVisible();
});

test('rejects an amount that somebody else has withdrawn meanwhile', async ({ app, page }) => {
  await openWithdrawal(app);
  await amountIn(app).fill('12680.5');
  await expect(page.getByText('到账金额¥12,607.42')).toBeVisible();
  const data = { balance: 0, withdrawableBalance: 0 };
  await app.trouble({ path: '/transaction/api/digital-accounts/:id/balance', code: '0', data });
  await submitIn(app).tap();
  await expect(page.getByText('输入金额不能大于总可提现金额')).toBeVisible();
  await expect(page.getByText('可提现金额0.00')).toBeVisible();
  await expect(page.getByText(/^到账金额/)).toHaveCount(0);
});

test('finds the record of a withdrawal whose response got lost', async ({ app, page }) => {
  await openWithdrawal(app);
  await amountIn(app).fill('800');
  await app.trouble({ path: '/digital-accounts/trade-record', code: '1', message: '系统繁忙' });
  await app.trouble({ path: createPath, drop: 'answered' });
  await confirm(app);
  await expect(page.getByText('提现处理中：¥800.00')).toBeVisible();
  await expect(page.getByText('余额提现-到工商银行')).toBeVisible();
  await page.goBack();
  await expect(amountIn(app)).toHaveValue('');
  expect(await app.countRequests(createPath)).toBe(1);
});

test("finds a sent withdrawal although the phone's clock is two days slow", async ({ app, page }) => {
  const day = 86_400_000;
  await page.clock.install({ time: Date.now() - 2 * day });
  await openWithdrawal(app);
  await amountIn(app).fill('100');
  await app.trouble({ path: createPath, drop: 'answered', delay: 2000 });
  await confirm(app);
  await app.writeOffElsewhere('88000001');
  await expect(page.getByText('提现处理中：¥100.00')).toBeVisible();
  await expect(page.getByText('余额提现-到工商银行')).toBeVisible();
  await page.goBack();
  await expect(amountIn(app)).toHaveValue('');
  expect(await app.countRequests(createPath)).toBe(1);
});

test('blocks further withdrawals until the outcome is known, also after a restart', async ({ app, page }) => {
  await page.clock.install();
  await openWithdrawal(app);
  await amountIn(app).fill('800');
  await app.trouble({ path: createPath, drop: true });
  await confirm(app);
  await expect(page.getByText('正在确认提现 ¥800.00')).toBeVisible();
  await expect(amountIn(app)).toHaveValue('800');
  await expect(app.button('确认中')).toBeDisabled();

  await page.goto('about:blank');
  await app.open();
  await returnToWithdrawal(app);
  // The phone's clock can't tell how long ago the request was sent, so the restarted app checks for as long
  // as before.
  await expect(app.button('确认中')).toBeDisabled();
  await expect(async () => {
    await page.clock.fastForward(30_000);
    await expect(page.getByText('提现 ¥800.00 未提交，资金未转出')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await app.button('我知道了').tap();
  await expect(page.getByText('可提现金额12,680.50')).toBeVisible();
  await amountIn(app).fill('800');
  await confirm(app);
  await expect(page.getByText('提现成功')).toBeVisible();
  expect(await app.countRequests(createPath)).toBe(2);
});

test('shows the outcome of a withdrawal after the user has left', async ({ app, page }) => {
  await openWithdrawal(app);
  await amountIn(app).fill('800');
  let letThrough = () => {};
  const isBack = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  await page.route(`**${createPath}`, async (request) => {
    await isBack;
    await request.continue();
  });
  await confirm(app);
  await expect(page.getByRole('status', { name: '加载中' })).toBeVisible();
  await expect(app.button('确认中')).toBeDisabled();
  // The first step back only closes the loading box.
  await page.goBack();
  await expect(app.button('确认中')).toBeDisabled();
  await page.goBack();
  await returnToWithdrawal(app);
  await expect(app.button('确认中')).toBeDisabled();
  letThrough();
  await expect(page.getByText('余额提现-到工商银行')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('可提现金额11,878.70')).toBeVisible();
  await expect(page.getByText('当日剩余免费额度')).toHaveCount(0);

  await amountIn(app).fill('100');
  await app.trouble({ path: createPath, delay: 5000 });
  await confirm(app);
  await expect(app.button('确认中')).toBeDisabled();
  await page.goBack();
  await page.goBack();
  await expect(page.getByText('账户总余额(元)11,778.10')).toBeVisible();
});

test('tells staff that the owner has to set the trade password', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000002');
  await page.getByRole('button', { name: '我的' }).tap();
  await app.trouble({ path: '/search/accountSceneInfo', code: 0, data: { haveScenesTradePassword: 0 } });
  await page.getByRole('button', { name: '提现' }).tap();
  await expect(page.getByText('请先联系站点管理员设置交易密码！')).toBeVisible();
});
