import type { Locator } from '@playwright/test';
import type { App } from './app.ts';
import { expect, test } from './phone.ts';

/** Whether the middle of the field is visible and not covered, especially by the phone's keyboard. */
const canBeSeen = (field: Locator) =>
  field.evaluate((element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
  });

async function tapVisible(app: App, name: string): Promise<void> {
  const field = app.page.getByLabel(name, { exact: true }).last();
  await field.tap();
  await expect(field).toBeFocused();
  await expect.poll(() => canBeSeen(field), name).toBe(true);
  await app.betweenTaps();
}

for (const system of ['android', 'ios'] as const) {
  test.describe(system, () => {
    test.use({ system });

    test('keeps the focused field above the keyboard, and buttons tappable', async ({ app, page }) => {
      await app.open();
      await app.signIn('13800000001');
      await app.button('我的').tap();
      await app.button('员工管理').tap();
      await app.button('编辑 李晓梅').tap();
      await tapVisible(app, '员工姓名');
      // The page has moved up now. Tapped elements may only move after the tap.
      await tapVisible(app, '登录账号');
      await tapVisible(app, '员工姓名');
      await app.button('获取验证码').tap();
      await expect(page.getByText('验证码获取成功')).toBeVisible();
    });

    test('closes the keyboard first on a tap beside a sheet', async ({ app, page }) => {
      await app.open();
      await app.signIn('13800000001');
      await app.button('我的').tap();
      await app.button('员工管理').tap();
      await app.button('添加员工').tap();
      const sheet = page.getByRole('dialog');
      const name = sheet.getByLabel('员工姓名');
      await name.fill('钱进');
      await expect.poll(() => canBeSeen(name)).toBe(true);
      await page.touchscreen.tap(180, 60);
      await expect(name).not.toBeFocused();
      await app.betweenTaps();
      await expect(name).toHaveValue('钱进');
      // Repeat the tap, because on a busy machine it can count as the second half of a double tap.
      await expect(async () => {
        await page.touchscreen.tap(180, 60);
        await expect(sheet).toHaveCount(0, { timeout: 1000 });
      }).toPass();
    });

    test('lets all fields of an application scroll above the keyboard', async ({ app, page }) => {
      await app.open();
      await app.signIn('13800000005');
      await app.button('修改申请信息').tap();
      for (const [first, last, next] of [
        ['信用代码', '法人姓名', '下一步'],
        ['站点名称', '站点联系人', '上一步'],
      ] as const) {
        await tapVisible(app, first);
        await page.getByLabel(last).evaluate((field) => {
          const body = field.closest('section')?.parentElement?.parentElement;
          body?.scrollTo(0, body.scrollHeight);
        });
        await expect.poll(() => canBeSeen(page.getByLabel(last)), last).toBe(true);
        await page.getByLabel(first).blur();
        await app.button(next).tap();
      }
    });

    test('keeps 确定 above the keyboard while a default password is replaced', async ({ app }) => {
      await app.open();
      await app.signIn('13800000006');
      for (const name of ['验证码', '密码', '确认密码']) {
        await tapVisible(app, name);
        await expect.poll(() => canBeSeen(app.button('确定'))).toBe(true);
      }
    });
  });
}

test('searches orders with Enter while a word is being composed', async ({ app, page, phone }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('订单').tap();
  await app.button('请输入搜索内容').tap();
  await phone.typeAndEnter('K39B62');
  await expect(page.getByLabel('搜索订单').getByRole('article').first()).toContainText('陕K39B62');
  // The keyboard has closed.
  await expect(page.getByLabel('搜索内容')).not.toBeFocused();
});

test('focuses the next field with Enter while a word is being composed', async ({ app, page, phone }) => {
  await app.open();
  await app.signIn('13800000006');
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('验证码').tap();
  await phone.typeAndEnter('123456');
  await expect(dialog.getByLabel('密码', { exact: true })).toBeFocused();
  await expect(dialog.getByLabel('验证码')).toHaveValue('123456');
});

test('closes the keyboard with Enter in the last field of a step', async ({ app, page, phone }) => {
  await app.open();
  await app.signIn('13800000003');
  await app.button('立即入驻').tap();
  const lastField = page.getByLabel('法人身份证');
  await lastField.tap();
  await phone.typeAndEnter('610102');
  await expect(lastField).not.toBeFocused();
});

test('keeps the last code selected after the back key closes the keyboard', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('核销').tap();
  const field = page.getByLabel('核销券码');
  await field.fill('88000001');
  await field.press('Enter');
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap();
  const tapField = async () => {
    await field.tap();
    await app.betweenTaps();
    return page.evaluate(() => getSelection()?.toString());
  };
  expect(await tapField()).toBe('88000001');
  // On Android, the back key closes the keyboard, but the field keeps the focus.
  await page.evaluate(() => dispatchEvent(new Event('keyboardWillHide')));
  expect(await tapField()).toBe('88000001');

  await page.getByText('二维码核销').tap();
  await expect(field).not.toBeFocused();
  expect(await tapField()).toBe('88000001');
  expect(await tapField()).toBe('');
});
