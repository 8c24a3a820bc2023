import qrcode from 'qrcode';
import { createServer } from 'vite';
import { test as base, expect as expectSoon } from './app.ts';

/** Serves the app like the first start of `npm run dev`, when Vite still has to find the app's packages. */
const test = base.extend<object, { address: string }>({
  address: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the required fixtures from this pattern.
    async ({}, use) => {
      const server = await createServer({
        logLevel: 'error',
        cacheDir: 'node_modules/.vite/journeys',
        optimizeDeps: { force: true },
        server: { port: 0, host: '127.0.0.1', watch: null },
      });
      await server.listen();
      await use(new URL(server.resolvedUrls?.local[0] ?? '').origin);
      await server.close();
    },
    { scope: 'worker' },
  ],
});

// Modules are compiled when a page first needs them, so actions take longer.
test.use({ actionTimeout: 30_000 });
const expect = expectSoon.configure({ timeout: 30_000 });

test('opens the tabs, the scanner and all samples without errors in development', async ({ app, page }) => {
  test.slow();
  const starts: string[] = [];
  const faults: string[] = [];
  page.on('load', () => starts.push(new URL(page.url()).hash));
  page.on('pageerror', (error) => faults.push(String(error)));
  page.on('console', (line) => line.type() === 'error' && faults.push(line.text()));

  await app.open();
  await app.signIn('13800000001');
  const map = page.getByRole('region', { name: '地图' }).first();
  await expect(map.getByText(/优惠价￥/)).toBeVisible();
  await app.button('订单').tap();
  await expect(page.getByText('订单统计')).toBeVisible();
  await app.button('我的').tap();
  await app.button('核销').tap();
  await app.button('点击扫描二维码').tap();
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), app.button('从相册选择').tap()]);
  const code = await qrcode.toBuffer(
    'https://m.example.com/site/api/orders/write-off?writeOffNumber=88000002',
  );
  await chooser.setFiles({ name: 'code.png', mimeType: 'image/png', buffer: code });
  await expect(page.getByRole('dialog')).toContainText('订单金额¥39.9');

  await page.goto(`${app.address}/#/samples`);
  await page.reload();
  // The browser first removes the history entries of the previous pages. Going back earlier would use one of them.
  await expect.poll(() => page.evaluate(() => history.state)).toBe(1);
  const samples = page.locator('[data-route="/samples"]').getByRole('button', { name: /^\w|列表/ });
  await expect(samples).not.toHaveCount(0);
  for (const name of await samples.allTextContents()) {
    // These samples fail on purpose.
    if (name === 'faults') continue;
    await app.button(name).tap();
    const sample = page.locator(`[data-route="/samples/${name === '列表' ? 'list' : name}"]`);
    await expect(sample.getByRole('heading').first()).toBeVisible();
    if (name === 'maps') await expect(map.getByText('本站')).toBeVisible();
    await page.goBack();
    await expect(sample).toBeHidden();
  }
  expect(faults).toEqual([]);
  expect(starts).toEqual(['', '#/samples']);
});
