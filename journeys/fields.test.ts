import type { Locator, Page } from '@playwright/test';
import { expect, test } from './app.ts';

test.beforeEach(async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/fields`);
});

const cursorOf = (field: Locator) => field.evaluate((input: HTMLInputElement) => input.selectionStart);

async function placeCursor(field: Locator, at: number): Promise<void> {
  await field.evaluate((input: HTMLInputElement, at) => input.setSelectionRange(at, at), at);
}

async function press(page: Page, keys: string): Promise<void> {
  for (const key of keys) {
    // The key I is always disabled. Tap it nevertheless, because that must do nothing.
    await page.getByRole('button', { name: key, exact: true }).tap({ force: key === 'I' });
  }
}

test('keeps the text and the cursor when a character is rejected', async ({ page }) => {
  const phone = page.getByLabel('手机号', { exact: true });
  await phone.tap();
  await page.keyboard.type('1380000');
  await placeCursor(phone, 3);
  await page.keyboard.type('x9');
  await expect(phone).toHaveValue('13890000');
  expect(await cursorOf(phone)).toBe(4);
  const amount = page.getByLabel('优惠金额');
  await amount.tap();
  await page.keyboard.type('.555');
  await expect(amount).toHaveValue('0.55');
  await page.getByLabel('验证码').tap();
  await page.keyboard.type('12a3');
  await page.keyboard.press('Enter');
  await page.keyboard.type('4');
  await expect(page.getByLabel('验证码')).toHaveValue('123');
  await expect(page.getByLabel('会员号')).toHaveValue('4');
});

test('applies input rules only after IME composition', async ({ page, context }) => {
  const keyboard = await context.newCDPSession(page);
  const compose = async (...steps: string[]) => {
    for (const text of steps) {
      await keyboard.send('Input.imeSetComposition', {
        text,
        selectionStart: text.length,
        selectionEnd: text.length,
      });
    }
  };
  const plate = page.getByLabel('车牌号');
  await plate.tap();
  await page.keyboard.type('A12345');
  await placeCursor(plate, 0);
  await compose('j', "j'i", "j'ing");
  await expect(plate).toHaveValue("j'ingA12345");
  await keyboard.send('Input.insertText', { text: '京' });
  await expect(plate).toHaveValue('京A12345');
  expect(await cursorOf(plate)).toBe(1);

  const phone = page.getByLabel('手机号', { exact: true });
  await phone.tap();
  await page.keyboard.type('138');
  await compose('h', 'hao');
  await expect(phone).toHaveValue('138hao');
  await keyboard.send('Input.insertText', { text: '号' });
  await expect(phone).toHaveValue('138');

  // A search only receives complete words.
  const search = page.getByLabel('搜索内容');
  const clear = page.getByRole('button', { name: '清除' });
  await search.tap();
  await compose('c', 'chai');
  await expect(search).toHaveValue('chai');
  await expect(clear).toBeHidden();
  await keyboard.send('Input.insertText', { text: '柴' });
  await expect(search).toHaveValue('柴');
  await expect(clear).toBeVisible();
});

test('keeps the keyboard open when a search is cleared', async ({ page }) => {
  const search = page.getByLabel('搜索内容');
  await search.tap();
  await page.keyboard.type('油品');
  await page.getByRole('button', { name: '清除' }).tap();
  await expect(search).toHaveValue('');
  await expect(search).toBeFocused();
  await page.keyboard.type('柴油');
  await page.keyboard.press('Enter');
  await expect(page.getByText('柴油')).toBeVisible();
  await expect(search).not.toBeFocused();
});

test("types licence plates with the app's own keyboard", async ({ page, context }) => {
  const plate = page.getByLabel('车牌号');
  const keyboard = page.getByRole('toolbar', { name: '车牌键盘' });
  await plate.tap();
  await press(page, '京AI12');
  await placeCursor(plate, 2);
  await press(page, 'D');
  await expect(plate).toHaveValue('京AD12');
  expect(await cursorOf(plate)).toBe(3);
  await press(page, '34567');
  await expect(plate).toHaveValue('京AD34512');

  await plate.selectText();
  await page.getByRole('button', { name: '删除' }).tap();
  await expect(plate).toHaveValue('');
  // In an empty plate, the keyboard shows the provinces again.
  await press(page, '沪');
  await page.getByRole('button', { name: '省份' }).tap();
  await press(page, '学');
  await expect(plate).toHaveValue('沪学');
  await expect(plate).toBeInViewport();

  await page.goBack();
  await expect(keyboard).toHaveCount(0);
  await expect(plate).toBeVisible();
  await plate.tap();
  const finger = await context.newCDPSession(page);
  await finger.send('Input.synthesizeScrollGesture', { x: 180, y: 200, yDistance: 100 });
  await expect(keyboard).toBeVisible();
  await page.getByRole('heading', { name: '输入框和键盘' }).tap();
  await expect(keyboard).toHaveCount(0);
});

test('accepts a tap on a button that the keyboard has moved', async ({ page }) => {
  await page.getByRole('button', { name: '车牌面板' }).tap();
  await page.getByRole('dialog').getByLabel('车牌号').tap();
  await press(page, '京A');
  await page.getByRole('button', { name: '确定' }).tap();
  await expect(page.getByRole('status')).toHaveText('京A');
  await expect(page.getByRole('toolbar', { name: '车牌键盘' })).toHaveCount(0);
});

test('completes a trade password after six digits', async ({ page }) => {
  await page.getByRole('button', { name: '交易密码面板' }).tap();
  await press(page, '129');
  await page.getByRole('button', { name: '删除' }).tap();
  await expect(page.getByRole('img', { name: '已输入2位' })).toBeVisible();
  await press(page, '3456');
  await expect(page.getByRole('status')).toHaveText('123456');
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await page.getByRole('button', { name: '支付密码' }).tap();
  const input = page.getByLabel('交易密码').first();
  await expect(input).toBeFocused();
  await page.keyboard.type('12');
  // Tapping anywhere puts the cursor at the end.
  await input.tap({ position: { x: 5, y: 5 } });
  await page.keyboard.type('a3456');
  await expect(input).toHaveValue('123456');
  await expect(input).not.toBeFocused();
});

test("doesn't focus a field behind the sheet after the last digit", async ({ app, page }) => {
  await page.getByRole('button', { name: '交易密码面板' }).tap();
  await press(page, '12345');
  const { x = 0, y = 0 } = (await page.getByRole('button', { name: '6', exact: true }).boundingBox()) ?? {};
  await app.touch({ x: x + 20, y: y + 10 });
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // There is a field below the finger.
  await app.touch();
  await page.waitForTimeout(100);
  await expect(page.locator('input:focus')).toHaveCount(0);
});

test('focuses a field by tapping its row, and selects radios by key', async ({ page }) => {
  await page.locator('label', { hasText: '商品售价' }).getByText('元/升').tap();
  await page.keyboard.type('7.15');
  await expect(page.getByLabel('商品售价')).toHaveValue('7.15');

  await page.getByRole('radio', { name: '元/升' }).focus();
  await page.keyboard.press('ArrowRight');
  const chosen = page.getByRole('radio', { name: '元/吨' });
  await expect(chosen).toBeChecked();
  await expect(chosen.locator('+ *')).toHaveCSS('outline-style', 'solid');
});
