import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Page } from '@playwright/test';
import { type App, expect, test } from './app.ts';

/**
 * Uploads a web page as if it were a picture. The page prints the app's localStorage if it can read it.
 * Returns its URL.
 */
async function uploadWebPage({ page, address }: App): Promise<string> {
  const login = await page.request.post(`${address}/platform/bff/gas-station-bff/api/login`, {
    data: { loginType: 2, accountName: '13800000002', password: 'Vesmo1234' },
  });
  const text = `<meta charset="utf-8"><h1>优惠活动</h1><script>document.write('found ' + JSON.stringify(localStorage))</script>`;
  const stored = await page.request.post(`${address}/platform/api/file/uploadFile`, {
    headers: { Authorization: `Bearer ${(await login.json()).data.token}` },
    multipart: { file: { name: 'offer.html', mimeType: 'text/html', buffer: Buffer.from(text) } },
  });
  return `${address}/platform/api/file/downloadFileById?fileId=${(await stored.json()).data}`;
}

test("gives an uploaded web page no access to the app's data", async ({ app, page }) => {
  const url = await uploadWebPage(app);
  // A URL on another server can redirect to the app's own server.
  await page.route('https://elsewhere.example/', (route) =>
    route.fulfill({ status: 302, headers: { location: url } }),
  );
  await page.request.post(`${app.address}/platform/control/announce-update`, {
    data: {
      versionNum: '2.0.0',
      content: `<a href="${url}">详情</a>`,
      skipFlag: true,
      url: 'https://elsewhere.example/',
    },
  });
  await app.open();
  await app.signIn('13800000001');

  const text = page.frameLocator('[role=dialog] iframe, [role=alertdialog] iframe');
  const [outside] = await Promise.all([page.waitForEvent('popup'), text.getByRole('link').tap()]);
  await app.button('查看详情').tap();
  for (const opened of [outside, page.frameLocator('[data-route="/html_view"] iframe')]) {
    await expect(opened.getByRole('heading', { name: '优惠活动' })).toBeVisible();
    await expect(opened.getByText('found')).toHaveCount(0);
  }
});

/**
 * Opens a page of another site that shows the app in a frame. It runs on this machine, because browsers don't
 * let public sites frame local addresses.
 */
async function openSiteThatFrames(page: Page, address: string): Promise<void> {
  const site = createServer((_, response) => {
    response.setHeader('Content-Type', 'text/html').end(`<iframe src="${address}"></iframe>`);
  }).listen(0, '127.0.0.1');
  await once(site, 'listening');
  await page.goto(`http://127.0.0.1:${(site.address() as AddressInfo).port}`);
  site.close();
}

test("refuses to run in another site's frame, even without server headers", async ({ app, page }) => {
  // The frame can contain the browser's own error page, so check for the app's root element.
  const framedApp = page.frameLocator('iframe').locator('#root');
  await openSiteThatFrames(page, app.address);
  await expect(framedApp).toHaveCount(0);

  await page.route(`${app.address}/**`, async (route) => {
    const response = await route.fetch();
    const { 'content-security-policy': _, ...headers } = response.headers();
    await route.fulfill({ response, headers });
  });
  await openSiteThatFrames(page, app.address);
  await expect(framedApp).toHaveCount(0);
});

test('plays sound from memory, and connects only to the messaging host', async ({ app, page }) => {
  await app.open();
  const length = await page.evaluate(async () => {
    // A WAV file with 0.1 s of silence: 8000 samples per second with 8 bits each.
    const header = [
      0x46464952, 836, 0x45564157, 0x20746d66, 16, 0x10001, 8000, 8000, 0x80001, 0x61746164, 800,
    ];
    const sound = new Audio(
      URL.createObjectURL(
        new Blob([new Uint32Array(header), new Uint8Array(800).fill(128)], { type: 'audio/wav' }),
      ),
    );
    await new Promise((done, fail) => {
      sound.onloadedmetadata = done;
      sound.onerror = fail;
    });
    return sound.duration;
  });
  expect(length).toBeCloseTo(0.1);

  const isBlocked = (address: string) =>
    page.evaluate(
      (url) =>
        new Promise<boolean>((done) => {
          addEventListener('securitypolicyviolation', () => done(true), { once: true });
          // The server may refuse the connection, too, but the policy violation is reported first.
          new WebSocket(url).onerror = () => setTimeout(done, 100, false);
        }),
      address,
    );
  expect(await isBlocked(`${app.address.replace('http', 'ws')}/platform/im`)).toBe(false);
  expect(await isBlocked('wss://elsewhere.example')).toBe(true);
});

test('sends a payment form in a frame without access to the app', async ({ app, page }) => {
  let sent: string | null = null;
  await page.route('https://pay.example/sign', (route) => {
    sent = route.request().postData();
    const link = '<a href="alipays://platformapi/startapp">打开支付宝</a>';
    return route.fulfill({
      contentType: 'text/html',
      body: `<meta charset="utf-8"><h1>签约成功</h1>${link}`,
    });
  });
  await page.goto(`${app.address}/#/samples/documents`);
  await app.button('签约表单').tap();
  const signing = page.frameLocator('iframe');
  await expect(signing.getByRole('heading', { name: '签约成功' })).toBeVisible();
  expect(new URLSearchParams(sent ?? '').get('agreement')).toBe('签约');
  // A page takes no taps while it opens. The trial tap waits for the end of the animation.
  await page.locator('iframe').tap({ trial: true });
  // A link that opens another app must not navigate the framed page.
  await signing.getByRole('link').tap();
  await page.waitForTimeout(500);
  await expect(signing.getByRole('heading', { name: '签约成功' })).toBeVisible();
  await expect(signing.locator('body').evaluate(() => localStorage.length)).rejects.toThrow('sandboxed');
});
