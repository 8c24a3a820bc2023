import { expect, test } from './app.ts';

test('loads a list while scrolling, retries a page, and reloads on pull-down', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/list`);
  const end = page.getByText(/暂无更多数据|加载失败，点击重试/);
  const scrollDown = async () => {
    await expect(async () => {
      await page.getByText(/^订单/).last().scrollIntoViewIfNeeded();
      await expect(end).toBeInViewport({ timeout: 300 });
    }).toPass();
  };
  await scrollDown();
  await expect(end).toHaveText('加载失败，点击重试');
  await expect(page.getByText(/^订单/)).toHaveCount(20);
  await end.tap();
  await expect(page.getByText('订单 21', { exact: true })).toBeAttached();
  await scrollDown();
  await expect(end).toHaveText('暂无更多数据');
  await expect(page.getByText(/^订单/)).toHaveCount(45);

  await page.getByText('订单 1', { exact: true }).scrollIntoViewIfNeeded();
  await page.mouse.move(180, 200);
  await page.mouse.down();
  await page.mouse.move(180, 500, { steps: 5 });
  await page.mouse.up();
  await expect(page.getByText('加载完成')).toBeVisible();
  await expect(page.getByText('订单 45', { exact: true })).toHaveCount(0);
});

test('closes a sheet on back or an outside tap only if allowed', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/dialogs`);
  const sheet = page.getByRole('dialog');
  const besideIt = () =>
    page
      .locator('[data-route]')
      .last()
      .tap({ position: { x: 180, y: 100 } });
  for (const close of [besideIt, () => page.goBack()]) {
    await page.getByRole('button', { name: '可关闭面板' }).tap();
    await expect(sheet).toBeVisible();
    await close();
    await expect(sheet).toHaveCount(0);
    await app.betweenTaps();
  }
  await page.getByRole('button', { name: '底部面板' }).tap();
  await besideIt();
  await page.goBack();
  await sheet.getByRole('button', { name: '完成' }).tap();
  await expect(page.getByText('已完成')).toBeVisible();
});

test('closes nothing else when the browser is slow to go back', async ({ app, page }) => {
  await page.addInitScript(() => {
    const { traverseTo } = Navigation.prototype;
    Navigation.prototype.traverseTo = function (place) {
      const finished = new Promise((resolve) => setTimeout(resolve, 1700)).then(
        () => traverseTo.call(this, place).finished,
      );
      return { finished } as NavigationResult;
    };
  });
  await page.goto(`${app.address}/#/samples`);
  await app.button('dialogs').tap();
  await app.button('底部面板').tap();
  await app.button('完成').tap();
  await app.betweenTaps();
  await app.button('可关闭面板').tap();
  await page.waitForTimeout(4000);
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(app.button('底部面板')).toBeVisible();
});

test('closes a sheet by pulling its header, not its scrolling content', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/list`);
  await page.getByRole('button', { name: '面板' }).tap();
  const sheet = page.getByRole('dialog');
  const draw = async (text: string, way: number) => {
    const { x = 0, y = 0 } = (await sheet.getByText(text, { exact: true }).boundingBox()) ?? {};
    await page.mouse.move(x + 5, y + 5);
    await page.mouse.down();
    await page.mouse.move(x + 5, y + 5 + way, { steps: 5 });
    // Without this pause, the release would count as a swipe.
    await page.waitForTimeout(300);
    await page.mouse.up();
  };
  const top = async () => Math.round((await sheet.boundingBox())?.y ?? 0);
  await expect(sheet.getByText('订单 1', { exact: true })).toBeVisible();
  await page.waitForTimeout(400);
  const start = await top();
  await draw('订单 1', 300);
  expect(await top()).toBe(start);
  await draw('列表', 60);
  await expect.poll(top).toBe(start);
  // A second finger touches the sheet while the first one is pulling it down.
  const finger = { x: 40, y: start + 90 };
  await app.touch({ x: 40, y: start + 10 });
  await app.touch(finger);
  await app.touch(finger, { x: 300, y: start + 300 });
  await page.waitForTimeout(300);
  await app.touch();
  await expect.poll(top).toBe(start);
  await draw('列表', 300);
  await expect(sheet).toHaveCount(0);
});

test('ignores the second tap of a double tap on an opening sheet', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/dialogs`);
  const hit = page.waitForFunction(() => {
    const sheet = document.querySelector('[role=dialog]')?.closest('[data-route]');
    return sheet && (sheet.contains(document.elementFromPoint(180, 100)) ? 'the sheet' : 'nothing');
  });
  await page.getByRole('button', { name: '可关闭面板' }).tap();
  expect(await (await hit).jsonValue()).toBe('nothing');
});

test('keeps the keyboard focus inside an open sheet', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/dialogs`);
  await app.button('底部面板').tap();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('dialog').getByRole('button').first()).toBeFocused();
  for (const key of ['Tab', 'Tab', 'Tab', 'Shift+Tab', 'Shift+Tab']) {
    await page.keyboard.press(key);
    await expect(page.locator('[inert] :focus')).toHaveCount(0);
  }
});

test('accepts a tap that just misses a small button', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples/headers`);
  const button = app.button('添加').last();
  // Wait until the button has stopped moving.
  await button.tap({ trial: true });
  const { x, y, width, height } = (await button.boundingBox()) as DOMRect;
  expect(height).toBeLessThan(30);
  await page.touchscreen.tap(x - 20, y + height / 2);
  await expect(page.getByRole('status')).toHaveCount(0);
  await app.betweenTaps();
  // Browsers also accept taps near a button, but not at this distance.
  await page.touchscreen.tap(x + width / 2, y + height / 2 - 21.5);
  await expect(page.getByRole('status')).toHaveText('添加商品');
});

test('reports a page that fails to render, and offers to reload it', async ({ app, page }) => {
  await page.goto(`${app.address}/#/samples`);
  const open = app.button('faults');
  const retry = app.button('加载失败，点击重试');
  const report = page.waitForEvent('console', (line) => line.text().startsWith('postCatchedException'));
  await open.tap();
  await expect(retry).toBeVisible();
  expect(await (await report).args()[1]?.jsonValue()).toMatchObject({
    crash_message: 'an odd answer',
    crash_detail: expect.stringContaining('on /samples/faults'),
  });
  await page.goBack();
  await expect(open).toBeVisible();
  await expect(retry).toHaveCount(0);

  await page.reload();
  await open.tap();
  await retry.tap();
  await expect(page.getByText('已恢复正常')).toBeVisible();
  await app.button('出错的弹窗').tap();
  await expect(page.getByText('打开失败，请稍后重试')).toBeVisible();
  await expect(page.getByText('已恢复正常')).toBeVisible();
});
