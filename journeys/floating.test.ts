import type { Locator, Page } from '@playwright/test';
import { expect, test } from './app.ts';

async function drag(page: Page, element: Locator, x: number, y: number): Promise<void> {
  await element.hover();
  await page.mouse.down();
  await page.mouse.move(x, y, { steps: 5 });
  await page.mouse.up();
}

test('drags floating buttons to the nearer edge without tapping them', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/floating`);
  const writeOff = page.getByRole('button', { name: '核销' });
  const entry = page.getByRole('button', { name: '可预支运单' });
  const positionOf = async (element: Locator) => {
    const { x, y } = (await element.boundingBox()) ?? {};
    return [x, y].map((value) => Math.round(value ?? Number.NaN));
  };
  const [right, start] = await positionOf(writeOff);

  await drag(page, writeOff, 150, 300);
  await expect.poll(() => positionOf(writeOff)).toEqual([16, 273]);
  await drag(page, writeOff, 200, 811);
  await expect.poll(() => positionOf(writeOff)).toEqual([right, start]);
  await drag(page, writeOff, 300, 2);
  await expect.poll(() => positionOf(writeOff)).toEqual([right, 44]);

  await drag(page, entry, 2, 2);
  await expect.poll(() => positionOf(entry)).toEqual([12, 12]);
  await drag(page, entry, 374, 811);
  await expect.poll(() => positionOf(entry)).toEqual([375 - 71 - 12, 812 - 62 - 12]);

  await expect(page.getByRole('status')).toHaveCount(0);
  await writeOff.tap();
  await expect(page.getByText('去核销')).toBeVisible();
  await writeOff.press('Enter');
  await expect(page.getByRole('status')).toHaveCount(1);
});

test('opens lists next to their button and inside the screen', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/floating`);
  const list = page.getByRole('dialog');
  const upper = page.getByRole('button', { name: '商品' }).first();
  const lower = page.getByRole('button', { name: '商品' }).last();
  const top = async (view: Locator) => (await view.boundingBox())?.y ?? Number.NaN;

  await upper.tap();
  expect(await top(list)).toBeGreaterThan(await top(upper));
  await list.getByRole('button', { name: 'LNG' }).tap();
  await expect(list).toHaveCount(0);
  await expect(upper).toHaveText('LNG');

  await lower.tap();
  expect(await top(list)).toBeLessThan(await top(lower));
  await expect(list.getByRole('button', { name: 'LNG' })).toHaveAttribute('aria-current', 'true');
  await page
    .locator('[data-route]')
    .last()
    .tap({ position: { x: 20, y: 100 } });
  await expect(list).toHaveCount(0);

  const range = page.getByRole('button', { name: '范围' });
  await range.tap();
  await expect(list).toBeInViewport({ ratio: 1 });
  await page.goBack();
  await expect(list).toHaveCount(0);
  await range.tap();
  await list.getByRole('button', { name: '300km' }).tap();
  await expect(range).toHaveText('300km');
});

test('shares a file under a safe name, or shows an error', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/floating`);
  await page.getByRole('button', { name: '分享文件' }).tap();
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: '微信好友' }).tap();
  expect((await download).suggestedFilename()).toBe('订单_十二月.html');

  await page.getByRole('button', { name: '分享失败' }).tap();
  await page.getByRole('button', { name: '微信好友' }).tap();
  await expect(page.getByText('文件获取失败，请重试')).toBeVisible();
});

test('edits an address, and rejects an empty one', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/floating`);
  await app.button('修改地址').tap();
  const detail = page.getByLabel('详细地址');
  await detail.fill(' ');
  await expect(app.button('确认')).toBeDisabled();
  await detail.fill('诚信大道1号 ');
  await app.button('仓库地址').tap();
  await app.button('提货地址').tap();
  await app.button('确认').tap();
  await expect(page.getByRole('status')).toHaveText('{"kind":"提货地址","detail":"诚信大道1号"}');
});

for (const { who, phone, views } of [
  { who: 'the owner', phone: '13800000001', views: 1 },
  { who: 'staff', phone: '13800000002', views: 0 },
]) {
  test(`shows ${views} owner-only texts to ${who}`, async ({ app, page }) => {
    await app.open();
    await app.signIn(phone);
    await expect(page.getByRole('button', { name: '工作台' })).toBeVisible();
    // Open another page first. If only the hash changed, the app wouldn't restart.
    await page.goto('about:blank');
    await page.goto(`${app.address}/#/samples/small`);
    await expect(page.getByText('￥1,234.50/L')).toBeVisible();
    await expect(page.getByText('仅主账号可见')).toHaveCount(views);
  });
}
