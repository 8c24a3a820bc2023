import { expect, test } from './app.ts';

test('a finger moves the small map sideways, and the page up and down; a tap brings the site back', async ({
  app,
  page,
}) => {
  await app.open();
  await app.signIn('13800000001');
  const map = page.getByRole('region', { name: '地图' });
  const site = map.getByText(/优惠价￥/);
  await expect(site).toBeVisible();
  await app.button('搜索半径 50km').tap();
  await app.button('10km').tap();
  const placeOnMap = async () => {
    const [own, ground] = [await site.boundingBox(), await map.boundingBox()];
    return [Math.round((own?.x ?? 0) - (ground?.x ?? 0)), Math.round((own?.y ?? 0) - (ground?.y ?? 0))];
  };
  let [x, y] = [0, 0];
  const standsStill = async () => {
    const before = [x, y];
    [x = 0, y = 0] = await placeOnMap();
    return y > 0 && String([x, y]) === String(before);
  };
  await expect.poll(standsStill).toBe(true);
  const top = (await map.boundingBox())?.y ?? 0;

  await app.swipe(map, 0, -150);
  await expect.poll(async () => (await map.boundingBox())?.y).toBeLessThan(top - 50);
  await expect.poll(placeOnMap).toEqual([x, y]);

  await app.swipe(map, 100, 0);
  await expect.poll(async () => (await placeOnMap())[0]).toBeGreaterThan(x + 50);

  await app.button('回到站点').tap();
  await expect.poll(placeOnMap).toEqual([x, y]);
  // All that lies within 10 km, which fills the map.
  const circle = await map.locator('path').first().boundingBox();
  expect(circle?.height).toBeGreaterThan(150);
});

test('a dot tells its name at a tap, and its price once the map is near enough', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/maps`);
  const map = page.getByRole('region', { name: '地图' }).first();
  const prices = map.getByText('¥');
  await expect(prices.first()).toBeVisible();
  const before = await prices.count();
  expect(before).toBeLessThan(60);

  const { x = 0, y = 0, width = 0, height = 0 } = (await map.boundingBox()) ?? {};
  const name = map.getByText(/^第\d+加油站$/);
  // A busy machine can make a long press of it, which is no tap.
  const tapUntil = (left: number, top: number, isSeen: boolean) =>
    expect(async () => {
      await page.touchscreen.tap(x + left, y + top);
      await expect(name).toBeVisible({ visible: isSeen, timeout: 2000 });
    }).toPass();
  // Between the labels, then beside all sites.
  await tapUntil(width * 0.77, height * 0.6, true);
  await tapUntil(20, 20, false);

  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.wheel(0, -400);
  await expect.poll(() => prices.count()).toBeGreaterThan(before);
});

test('a map without its ground says so, keeps what lies on it, and recovers with the network', async ({
  app,
  page,
  context,
}) => {
  const path = '/platform/map/tiles/:zoom/:column/:row';
  await app.trouble({ path, status: 502, times: 'always' });
  await page.goto(`${app.address}/#/samples/maps`);
  const map = page.getByRole('region', { name: '地图' }).first();
  const retry = map.getByRole('button', { name: '地图加载失败，点击重试' });
  await expect(retry).toBeVisible();
  await expect(map.getByText('本站')).toBeVisible();

  await page.waitForLoadState('networkidle');
  await context.setOffline(true);
  await app.endTrouble();
  await context.setOffline(false);
  await expect(retry).toBeHidden();
});
