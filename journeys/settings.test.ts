import type { Page } from '@playwright/test';
import qrcode from 'qrcode';
import { type App, expect, test } from './app.ts';

async function openSettings(app: App, page: Page, phone = '13800000001'): Promise<void> {
  await app.open();
  await app.signIn(phone);
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '设置' }).tap();
}

const row = (page: Page, name: string) => page.getByRole('button', { name });

test('binds a cloud speaker by its QR code, and unbinds it', async ({ app, page, context }) => {
  await context.grantPermissions(['camera']);
  await openSettings(app, page);
  const speaker = row(page, '云喇叭');
  await expect(speaker).toHaveText('云喇叭未绑定');
  await speaker.tap();
  const chooser = page.waitForEvent('filechooser');
  await row(page, '从相册选择').tap();
  const buffer = await qrcode.toBuffer('YLB20240001');
  await (await chooser).setFiles({ name: 'speaker.png', mimeType: 'image/png', buffer });
  await expect(page.getByText('云喇叭绑定成功')).toBeVisible();
  await expect(speaker).toHaveText('云喇叭已绑定');

  const unbind = async () => {
    await speaker.tap();
    await page.getByRole('alertdialog').getByRole('button', { name: '确定' }).tap();
  };
  await app.trouble({ path: '/site-cloud-voices', code: '1', message: '设备正在播报' });
  await unbind();
  await expect(page.getByText('设备正在播报')).toBeVisible();
  await expect(speaker).toHaveText('云喇叭已绑定');
  await app.trouble({ path: '/site-cloud-voices', drop: 'answered' });
  await unbind();
  await expect(page.getByText('云喇叭解绑成功')).toBeVisible();
  await expect(speaker).toHaveText('云喇叭未绑定');

  // The backend has saved the change, too.
  await page.goBack();
  await app.button('设置').tap();
  await expect(speaker).toHaveText('云喇叭未绑定');
});

test('shows no state for settings that failed to load, and retries', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await row(page, '我的').tap();
  await app.trouble({ path: '/search/accountSceneInfo', code: 1, message: '系统繁忙' });
  await row(page, '设置').tap();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await expect(row(page, '登录密码')).toHaveText('登录密码');
  await expect(page.getByText('系统繁忙')).toHaveCount(0);
  await row(page, '登录密码').tap();
  await expect(page.getByRole('heading', { name: '修改登录密码' })).toBeVisible();
});

test('loads the settings when the phone is online again', async ({ app, page, context }) => {
  await openSettings(app, page);
  await expect(row(page, '登录密码')).toHaveText('登录密码已设置');
  await page.goBack();
  await context.setOffline(true);
  await app.button('设置').tap();
  await expect(row(page, '登录密码')).toHaveText('登录密码');
  await context.setOffline(false);
  await expect(row(page, '登录密码')).toHaveText('登录密码已设置');
});

test('shows the agreements and licences', async ({ app, page }) => {
  await openSettings(app, page);
  await row(page, '我的协议').tap();
  await row(page, '隐私政策').tap();
  await expect(page.frameLocator('iframe').getByText('一、我们收集的信息')).toBeVisible();
  await page.goBack();
  await page.goBack();

  await row(page, '关于Vesmo后市场').tap();
  await row(page, '《Vesmo资质》').tap();
  await row(page, '营业执照').tap();
  await expect(page.locator('canvas').first()).toBeVisible();
});

test('offers a newer version on the page about the app', async ({ app, page }) => {
  await openSettings(app, page);
  // The check at start-up fails as well, but silently.
  await app.trouble({ path: '/getLastVersion', code: '1', times: 'always' });
  await row(page, '关于Vesmo后市场').tap();
  await expect(row(page, '加载失败，点击重试')).toBeVisible();
  await app.endTrouble();
  await row(page, '加载失败，点击重试').tap();
  await expect(page.getByText('最新版本')).toBeVisible();
  await page.goBack();
  await page.request.post(`${app.address}/platform/control/offer-update`, {
    data: { versionNumber: '9.0.0' },
  });
  await row(page, '关于Vesmo后市场').tap();
  await row(page, '检查更新').tap();
  await expect(page.getByRole('button', { name: '立即更新' })).toBeVisible();
});

test('updates the displayed permissions after a change', async ({ app, page, context }) => {
  await openSettings(app, page);
  await row(page, 'App权限').tap();
  await expect(page.getByText('禁止程序使用摄像功能')).toBeVisible();
  await context.grantPermissions(['camera']);
  await app.betweenTaps();
  await row(page, '前往系统设置').tap();
  await row(page, '我知道了').tap();
  await expect(page.getByText('允许程序使用摄像功能')).toBeVisible();
});

test('unticks the account cancellation notice when the user declines it', async ({ app, page }) => {
  await openSettings(app, page);
  await row(page, '注销账号').tap();
  const agreed = page.getByRole('checkbox');
  await page.getByText('已阅读并同意').tap();
  await expect(agreed).toBeChecked();
  await row(page, '《账号注销须知协议》').tap();
  await row(page, '不同意').tap();
  await expect(agreed).not.toBeChecked();
});

test('logs out, and hides the trade password from staff', async ({ app, page }) => {
  await openSettings(app, page);
  await expect(row(page, '交易密码')).toHaveText('交易密码已设置');
  await row(page, '退出登录').tap();
  await row(page, '暂不退出').tap();
  await app.betweenTaps();
  await row(page, '退出登录').tap();
  await row(page, '确定退出').tap();
  await app.signIn('13800000002');
  await row(page, '我的').tap();
  await row(page, '设置').tap();
  await expect(row(page, '登录密码')).toHaveText('登录密码已设置');
  await expect(row(page, '交易密码')).toHaveCount(0);
});
