import type { Locator, Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

test('drags the small map sideways, scrolls vertically, and returns to the site', async ({ app, page }) => {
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
  // The circle of 10 km fills the map.
  const circle = await map.locator('path').first().boundingBox();
  expect(circle?.height).toBeGreaterThan(150);
});

test("keeps the map's scale when the route figures cover a part", async ({ app, page }) => {
  await app.trouble({ path: '/market/top/site-roote-page', delay: 6000 });
  await app.open();
  await app.signIn('13800000001');
  const map = page.getByRole('region', { name: '地图' });
  const widthOfCircle = async () => (await map.locator('path').first().boundingBox())?.width ?? 0;
  await expect(map.getByText('挂牌价')).toBeVisible();
  let width = 0;
  // The circle is drawn in a later frame than the price.
  await expect.poll(async () => (width = await widthOfCircle())).toBeGreaterThan(0);
  const figures = app.button('线路资源');
  await expect(figures).toBeHidden();
  // This price is where the figures will be shown.
  await expect(map.getByText('￥7.1/L')).toBeVisible();

  await figures.tap();
  await expect(map.getByText('￥7.1/L')).toHaveCount(0);
  await expect(page.getByText('已核销油量')).toBeInViewport();
  // The map moves, so that the site isn't covered by them.
  await map.getByText('挂牌价').tap({ trial: true });
  await app.button('回到站点').tap();
  await figures.tap();
  // `trial` checks that nothing covers the price.
  await map.getByText('￥7.12/L').tap({ trial: true });
  expect(await widthOfCircle()).toBeCloseTo(width, 0);
});

test("hides a site's name when the map returns to the own site", async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  const map = page.getByRole('region', { name: '地图' });
  const price = map.getByText('挂牌价');
  // The other name is below the site.
  const names = map.getByText('高新路综合能源站');
  await price.tap();
  await expect(names).toHaveCount(2);
  await app.button('回到站点').tap();
  await expect(names).toHaveCount(1);

  await price.tap();
  await expect(names).toHaveCount(2);
  await app.swipe(map, 170, 0);
  await app.swipe(map, 170, 0);
  await map.tap();
  await expect(page.getByRole('region', { name: '线路概况' })).toBeVisible();
});

test('drags the map with one finger right after a pinch', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/maps`);
  const map = page.getByRole('region', { name: '地图' }).first();
  const site = map.getByText('本站');
  await map.tap({ trial: true });
  const { x = 0, y = 0, width = 0, height = 0 } = (await map.boundingBox()) ?? {};
  const [across, down] = [x + width / 2, y + height / 2];
  for (const reach of [40, 60, 80, 100]) {
    await app.touch({ x: across - reach, y: down }, { x: across + reach, y: down });
    await page.waitForTimeout(30);
  }
  await app.touch();

  const left = (await site.boundingBox())?.x ?? 0;
  for (let way = 0; way <= 80; way += 10) await app.touch({ x: across + way, y: down });
  await app.touch();
  await expect.poll(async () => (await site.boundingBox())?.x).toBeGreaterThan(left + 50);
});

test("doesn't jump after a dragged price label was covered", async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  const map = page.getByRole('region', { name: '地图' });
  // Stays visible below the panel that covers the price.
  const site = map.getByText('高新路综合能源站');
  const price = map.getByText('￥7.12/L');
  await price.tap({ trial: true });
  const drag = async ({ x, y }: { x: number; y: number }, onTheWay = async () => {}) => {
    for (let way = 0; way <= 40; way += 10) {
      await app.touch({ x: x + way, y });
      if (way === 20) await onTheWay();
    }
    await page.waitForTimeout(300);
    await app.touch();
    await page.waitForTimeout(500);
  };
  const placeOf = async (label: Locator) => {
    const { x = 0, y = 0 } = (await label.boundingBox()) ?? {};
    return { x: x + 10, y: y + 5 };
  };
  await drag(await placeOf(price), async () => {
    await app.button('线路资源').dispatchEvent('click');
    await page.waitForTimeout(500);
  });
  const { x } = await placeOf(site);
  await drag(await placeOf(site));
  expect((await placeOf(site)).x - x).toBeCloseTo(40, -1);
});

test("shows a site's name on tap, and its price after zooming in", async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/maps`);
  const map = page.getByRole('region', { name: '地图' }).first();
  const prices = map.getByText('¥');
  await expect(prices.first()).toBeVisible();
  const before = await prices.count();
  expect(before).toBeLessThan(60);

  const { x = 0, y = 0, width = 0, height = 0 } = (await map.boundingBox()) ?? {};
  const name = map.getByText(/^第\d+加油站$/);
  // Repeat the tap, because on a busy machine it can count as a long press.
  const tapUntil = (left: number, top: number, isSeen: boolean) =>
    expect(async () => {
      await page.touchscreen.tap(x + left, y + top);
      await expect(name).toBeVisible({ visible: isSeen, timeout: 2000 });
    }).toPass();
  // First between two labels, then away from all sites.
  await tapUntil(width * 0.77, height * 0.6, true);
  await tapUntil(20, 20, false);

  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.wheel(0, -400);
  await expect.poll(() => prices.count()).toBeGreaterThan(before);
});

const tilesPath = '/platform/map/tiles/:zoom/:column/:row';

/** Opens a map whose tiles fail to load. */
async function openWithoutTiles({ app, page }: { app: App; page: Page }) {
  await app.trouble({ path: tilesPath, status: 502, times: 'always' });
  await page.goto(`${app.address}/#/samples/maps`);
  const map = page.getByRole('region', { name: '地图' }).first();
  const retry = map.getByRole('button', { name: '地图加载失败，点击重试' });
  await expect(retry).toBeVisible();
  return { map, retry };
}

test('keeps markers when map tiles fail, and reloads when back online', async ({ app, page, context }) => {
  const { map, retry } = await openWithoutTiles({ app, page });
  await expect(map.getByText('本站')).toBeVisible();

  await page.waitForLoadState('networkidle');
  await context.setOffline(true);
  await app.endTrouble();
  await context.setOffline(false);
  await expect(retry).toBeHidden();
});

test('no longer reports failed map tiles after zooming away from them', async ({ app, page }) => {
  const { map, retry } = await openWithoutTiles({ app, page });
  await page.waitForLoadState('networkidle');
  await app.endTrouble();
  await app.trouble({ path: tilesPath, delay: 3000, times: 'always' });
  await retry.tap();
  const { x = 0, y = 0, width = 0, height = 0 } = (await map.boundingBox()) ?? {};
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.wheel(0, -400);
  await expect(retry).toBeHidden();
});

test('closes a map under a finger without an error', async ({ app, page }) => {
  const errors: Error[] = [];
  page.on('pageerror', (error) => errors.push(error));
  await page.goto(`${app.address}/#/samples`);
  await app.button('maps').tap();
  const map = page.getByRole('region', { name: '地图' }).first();
  await map.tap({ trial: true });
  const { x = 0, y = 0 } = (await map.boundingBox()) ?? {};
  await app.touch({ x: x + 50, y: y + 50 });
  await page.goBack();
  await expect(map).toHaveCount(0);
  await app.touch();
  await expect(app.button('maps')).toBeVisible();
  expect(errors).toEqual([]);
});
