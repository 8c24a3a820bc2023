import { rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { devices, type Page } from '@playwright/test';
import qrcode from 'qrcode';
import sharp from 'sharp';
import { type App, test as base, expect } from './app.ts';

const film = join(tmpdir(), `camera-${process.pid}.y4m`);

/** The browser's camera plays this film and restarts it each time a page opens the camera. */
const test = base.extend({
  launchOptions: [
    async ({ launchOptions }, use) => {
      const args = ['--use-fake-ui-for-media-stream', '--use-fake-device-for-media-stream'];
      await use({ ...launchOptions, args: [...args, `--use-file-for-fake-video-capture=${film}`] });
      rmSync(film, { force: true });
    },
    { scope: 'worker' },
  ],
});

const [width, height] = [1280, 720];

/** Brightness of the wall, the code's light and dark dots (0–255), noise per pixel, and the size of a dot in px. */
const daylight = { wall: 200, light: 230, dark: 20, noise: 0, dot: 10 };
const farAtDusk = { wall: 135, light: 135, dark: 60, noise: 48, dot: 4 };

/** Returns pseudo-random noise from -1 to 1 that is the same in each run. */
const grain = (place: number): number => (Math.sin(place) * 1e4) % 1;

/** Returns greyscale pixels of a QR code on a wall, or of the wall alone. */
function draw(text?: string, { wall, light, dark, noise, dot } = daylight): Buffer {
  const pixels = Buffer.alloc(width * height, wall);
  if (!text) return pixels;
  const { size, data } = qrcode.create(text).modules;
  const left = Math.floor((width - size * dot) / 2);
  const top = Math.floor((height - size * dot) / 2);
  for (const [i, isDark] of data.entries()) {
    for (let y = 0; y < dot; y++) {
      const start = (top + Math.floor(i / size) * dot + y) * width + left + (i % size) * dot;
      pixels.fill(isDark ? dark : light, start, start + dot);
    }
  }
  for (const [i, pixel] of pixels.entries()) pixels[i] = pixel + ((grain(i) + grain(i + 0.5)) / 2) * noise;
  return pixels;
}

const photograph = (text?: string): Promise<Buffer> =>
  sharp(draw(text), { raw: { width, height, channels: 1 } })
    .png()
    .toBuffer();

/** Shows a QR code, or only the wall, to the camera. */
function show(text?: string, scene = daylight): void {
  const header = `YUV4MPEG2 W${width} H${height} F30:1 C420jpeg\nFRAME\n`;
  const colours = Buffer.alloc((width * height) / 2, 128);
  writeFileSync(film, Buffer.concat([Buffer.from(header), draw(text, scene), colours]));
}

const driversCode = (number: string) =>
  `https://m.example.com/site/api/orders/write-off?writeOffNumber=${number}`;

async function openWriteOff({ app, page }: { app: App; page: Page }): Promise<void> {
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我的' }).tap();
  await page.getByRole('button', { name: '核销' }).tap();
}

async function type(page: Page, number: string): Promise<void> {
  await page.getByLabel('核销券码').fill(number);
  await page.getByRole('button', { name: '确认核销' }).tap();
}

async function scan(page: Page, text?: string, scene = daylight): Promise<void> {
  show(text, scene);
  await page.getByRole('button', { name: '点击扫描二维码' }).tap();
}

const ways = {
  typed: type,
  scanned: (page: Page, number: string) => scan(page, driversCode(number)),
};

for (const [way, enter] of Object.entries(ways)) {
  for (const [number, fact] of [
    ['88000001', '待收金额¥404.4站点优惠-¥7.2'],
    ['88000002', '¥39.9x1'],
    ['88000003', '仓储服务费 ¥2.5工时费 ¥1.5x1'],
  ] as const) {
    test(`shows the order for ${way} code ${number}, and redeems it once`, async ({ app, page }) => {
      await openWriteOff({ app, page });
      await enter(page, number);
      const order = page.getByRole('dialog');
      await expect(order).toContainText(fact);
      await page.keyboard.press('Escape');
      await order.getByRole('button', { name: '确认核销' }).dblclick();
      await expect(page.getByText('核销成功')).toBeVisible();
      await expect(page.getByText('核销成功')).toHaveCount(0);
      expect(await app.countRequests('/write-off?')).toBe(1);

      await enter(page, number);
      await expect(page.getByRole('alertdialog')).toContainText('该订单已核销，请勿重复核销');
    });
  }

  test(`rejects ${way} codes that are used, unknown or another site's`, async ({ app, page }) => {
    await openWriteOff({ app, page });
    for (const [number, reason] of [
      ['88000009', '该订单已核销，请勿重复核销'],
      ['88000404', '核销码不存在，请核对后重试'],
      ['88000006', '该订单不属于本站点，无法核销'],
    ] as const) {
      await enter(page, number);
      await expect(page.getByRole('alertdialog')).toContainText(reason);
      await page.getByRole('button', { name: '我知道了' }).tap();
    }
    await expect(page.getByLabel('核销券码')).toHaveValue(way === 'typed' ? '88000006' : '');
  });
}

test('accepts spaces and full-width digits, and cancels the lookup on back', async ({ app, page }) => {
  await openWriteOff({ app, page });
  await app.trouble({ path: '/aggregation-search/api/orders/write-off-number', delay: 1000 });
  const response = page.waitForResponse('**/write-off-number*');
  await type(page, ' 8800 ０００１');
  await page.getByRole('status', { name: '加载中' }).waitFor();
  await page.goBack();
  await response;
  await page.waitForTimeout(300);
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByRole('dialog')).toContainText('商品单价¥6.86/L');
});

test("replaces the last driver's code when the next one is typed", async ({ app, page }) => {
  await openWriteOff({ app, page });
  await type(page, '88000001');
  await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByText('核销成功')).toBeVisible();

  const field = page.getByLabel('核销券码');
  // On iPhones, the tap places the cursor after the field has got the focus.
  await field.evaluate((box: HTMLInputElement) => {
    box.addEventListener('focus', () => setTimeout(() => box.setSelectionRange(8, 8)));
  });
  const selected = () => page.evaluate(() => getSelection()?.toString());
  await field.tap();
  await expect.poll(selected).toBe('88000001');
  await page.keyboard.type('88000009');
  await expect(field).toHaveValue('88000009');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: '我知道了' }).tap();

  // This code led to no order, so the tap places the cursor to correct it.
  await app.betweenTaps();
  await field.tap();
  await app.betweenTaps();
  await page.keyboard.press('Backspace');
  await expect(field).toHaveValue(/^\d{7}$/);

  // Once a scanned code has led to an order, nobody needs the typed one any more.
  await scan(page, driversCode('88000002'));
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap();
  await field.tap();
  await expect.poll(selected).toMatch(/^\d{7}$/);
});

test("doesn't redeem an order when its dialog is closed", async ({ app, page }) => {
  await openWriteOff({ app, page });
  await type(page, '88000001');
  await page.getByRole('dialog').getByRole('button', { name: '关闭' }).tap();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  expect(await app.countRequests('/write-off?')).toBe(0);
});

test('sends nothing offline, and tells the user why', async ({ app, page, context }) => {
  await openWriteOff({ app, page });
  await type(page, '88000001');
  const confirm = page.getByRole('dialog').getByRole('button', { name: '确认核销' });
  await expect(confirm).toBeVisible();
  await context.setOffline(true);
  await confirm.tap();
  // Stays until the user closes it. Otherwise, the page would look as after a success.
  await expect(page.getByRole('alertdialog')).toContainText('无网络，操作未提交');
  await context.setOffline(false);
  await page.getByRole('button', { name: '我知道了' }).tap();

  await page.getByRole('button', { name: '确认核销' }).tap();
  await confirm.tap();
  await expect(page.getByText('核销成功')).toBeVisible();
  expect(await app.countRequests('/write-off?')).toBe(1);
});

test('reports success when only the response of a write-off gets lost', async ({ app, page }) => {
  await openWriteOff({ app, page });
  await page.route('**/write-off?*', async (route) => {
    await route.fetch();
    await route.abort();
  });
  await type(page, '88000001');
  await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByText('核销成功')).toBeVisible();
  expect(await app.countRequests('/write-off?')).toBe(1);
});

test('waits for the outcome of a write-off that arrives late', async ({ app, page }) => {
  await openWriteOff({ app, page });
  const sent = page.waitForRequest('**/write-off?*');
  await page.route('**/write-off?*', (route) => route.abort());
  await type(page, '88000001');
  await page.getByRole('dialog').getByRole('button', { name: '确认核销' }).tap();
  await expect(page.getByText('正在确认结果')).toBeVisible();
  await page.request.fetch(await sent);
  await expect(page.getByText('核销成功')).toBeVisible();
});

test('redeems nothing with an expired login, and opens the login page', async ({ app, page }) => {
  await openWriteOff({ app, page });
  await type(page, '88000001');
  const confirm = page.getByRole('dialog').getByRole('button', { name: '确认核销' });
  await expect(confirm).toBeVisible();
  await app.expireTokens();
  await confirm.tap();
  await expect(page.getByText('登录状态已过期,请重新登录!')).toBeVisible();
  await expect(page.getByRole('heading', { name: '欢迎登录' })).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('treats other codes as cloud speakers, and continues to scan', async ({ app, page }) => {
  await openWriteOff({ app, page });
  const bindings = () => app.countRequests('/site-cloud-voices');
  await scan(page, '一包香烟');
  await expect(page.getByText('无法识别该二维码')).toBeVisible();
  expect(await bindings()).toBe(1);
  await expect.poll(bindings).toBe(2);
  await page.getByRole('button', { name: '返回' }).tap();

  await scan(page, 'YLB20240001');
  await expect(page.getByText('云喇叭绑定成功')).toBeVisible();
  await expect(page.getByRole('heading', { name: '订单核销' })).toBeVisible();
});

test("scans codes after the decoder's script has failed to load once", async ({ app, page, context }) => {
  await openWriteOff({ app, page });
  await context.route('**/code/codeReaderWorker-*', (route) => route.abort(), { times: 1 });
  await scan(page, driversCode('88000002'));
  await expect(page.getByRole('dialog')).toContainText('订单金额¥39.9');
});

test('reads a small code in bad light', async ({ app, page }) => {
  await openWriteOff({ app, page });
  await scan(page, driversCode('88000002'), farAtDusk);
  await expect(page.getByRole('dialog')).toContainText('订单金额¥39.9');
});

type View = 'wall' | 'code' | 'nothing new';

declare global {
  /** Runs in the page. Returns the stream of a simulated camera that shows the given view. */
  function watch(view: () => View): MediaStream;
}

/** Opens the write-off page and defines `watch`, with which tests simulate the cameras of a phone. */
async function openOnPhone(given: { app: App; page: Page }, userAgent = ''): Promise<void> {
  const { page } = given;
  await openWriteOff(given);
  await page.context().grantPermissions(['camera']);
  const urlOf = (photo: Buffer) => `data:image/png;base64,${photo.toString('base64')}`;
  const wall = urlOf(await photograph());
  const code = urlOf(await photograph(driversCode('88000002')));
  await page.evaluate(
    ({ userAgent, wall, code }) => {
      Object.defineProperty(navigator, 'userAgent', { value: userAgent });
      const load = (src: string) => Object.assign(new Image(), { src });
      const pictures = { wall: load(wall), code: load(code), 'nothing new': undefined };
      globalThis.watch = (view) => {
        const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 });
        const context = canvas.getContext('2d');
        setInterval(() => {
          const picture = pictures[view()];
          if (picture) context?.drawImage(picture, 0, 0);
        }, 50);
        return canvas.captureStream();
      };
    },
    { userAgent, wall, code },
  );
}

test('opens the main camera of an Android phone', async ({ app, page }) => {
  await openOnPhone({ app, page }, devices['Galaxy S24']?.userAgent);
  await page.evaluate(() => {
    let isAllowed = false;
    const cameras = () =>
      (isAllowed ? ['front', 'wide', 'main'] : ['']).map((deviceId) => ({ kind: 'videoinput', deviceId }));
    Object.assign(navigator.mediaDevices, {
      enumerateDevices: async () => [...cameras(), { kind: 'audiooutput', deviceId: 'speaker' }],
      // Chromium ignores a camera that is only preferred (`ideal`).
      getUserMedia: async ({ video }: { video: { deviceId?: { exact?: string } } }) => {
        isAllowed = true;
        return watch(() => (video.deviceId?.exact === 'main' ? 'code' : 'wall'));
      },
    });
  });
  await app.button('点击扫描二维码').tap();
  await expect(page.getByRole('dialog')).toContainText('订单金额¥39.9');
});

test('zooms in on an iPhone, and reads a code by torchlight', async ({ app, page }) => {
  await openOnPhone({ app, page }, devices['iPhone 15 Pro']?.userAgent);
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      const state = { zoom: 1, torch: false };
      const stream = watch(() => (state.zoom === 2 && state.torch ? 'code' : 'wall'));
      // On this phone, getSettings() doesn't report yet that the torch is on.
      Object.assign(stream.getVideoTracks()[0] as object, {
        getCapabilities: () => ({ torch: true }),
        applyConstraints: async ({ advanced }: { advanced: object[] }) => Object.assign(state, ...advanced),
      });
      return stream;
    };
  });
  await app.button('点击扫描二维码').tap();
  await app.button('手电筒').tap();
  await expect(page.getByRole('dialog')).toContainText('订单金额¥39.9');
  await expect(page.getByText('当前设备不支持手电筒')).toHaveCount(0);
});

for (const fate of ['is in use at first', 'ends', 'freezes', 'was out of sight'] as const) {
  test(`reopens a camera that ${fate}`, async ({ app, page }) => {
    await openOnPhone({ app, page });
    await page.evaluate((fate) => {
      let openings = 0;
      navigator.mediaDevices.getUserMedia = async () => {
        if (openings++) return watch(() => 'code');
        if (fate === 'is in use at first') throw new DOMException('in use', 'NotReadableError');
        let view: View = 'wall';
        const stream = watch(() => view);
        setTimeout(() => {
          if (fate === 'freezes') view = 'nothing new';
          else if (fate === 'ends') for (const track of stream.getTracks()) track.stop();
          else document.dispatchEvent(new Event('visibilitychange'));
        }, 3000);
        return stream;
      };
    }, fate);
    await app.button('点击扫描二维码').tap();
    await expect(page.getByRole('dialog')).toContainText('订单金额¥39.9');
  });
}

test('reads a code from the album if there is no camera', async ({ app, page, context }) => {
  await openWriteOff({ app, page });
  await context.grantPermissions(['camera']);
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () =>
      Promise.reject(new DOMException('in use', 'NotReadableError'));
  });
  await scan(page);
  const noCamera = page.getByText('无法打开相机，请从相册选择');
  await expect(noCamera).toBeVisible();
  const choose = async (text?: string) => {
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '从相册选择' }).tap();
    await (await chooser).setFiles({
      name: 'picture.png',
      mimeType: 'image/png',
      buffer: await photograph(text),
    });
  };
  await choose();
  await expect(page.getByText('无法识别该二维码')).toBeVisible();
  await expect(noCamera).toBeVisible();
  await choose(driversCode('88000002'));
  await expect(page.getByRole('dialog')).toContainText('订单金额¥39.9');
});
