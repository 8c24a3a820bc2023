/*
 * Moves a finger in from the left edge on iOS. On an ordinary page this goes back, while a map or
 * an opened picture keeps the gesture for itself.
 */
import type { Locator } from '@playwright/test';
import { expect, test } from './phone.ts';

test.use({ system: 'ios' });

test('goes back with an edge swipe, except on maps and pictures', async ({ app, page }) => {
  const swipeFromEdge = async (over: Locator) => {
    // Wait until the element no longer moves.
    await over.tap({ trial: true });
    // Thirteen steps from 5 to 185, so that the app sees a movement and not a jump.
    for (let x = 5; x < 200; x += 15) await app.touch({ x, y: 400 });
    await app.touch();
  };
  await app.open();
  await app.signIn('13800000001');
  await app.button('我的').tap();
  await app.button('地址薄').tap();
  await app.button('新建地址').tap();
  const map = page.getByRole('region', { name: '地图' });
  await swipeFromEdge(map);
  await app.button('返回').tap();
  await expect(map).toBeHidden();
  const addressBook = page.getByRole('heading', { name: '地址薄' });
  await swipeFromEdge(addressBook);
  await expect(addressBook).toBeHidden();

  // Without this, only the part after `#` would change and the app wouldn't load anew.
  await page.goto('about:blank');
  await page.goto(`${app.address}/#/samples/images`);
  await app.button('从第三张预览').tap();
  const viewer = page.getByRole('dialog', { name: '查看图片' });
  await swipeFromEdge(viewer);
  // The swipe turned from the third picture to the second instead of closing the viewer.
  await expect(viewer).toContainText('2/3');
});
