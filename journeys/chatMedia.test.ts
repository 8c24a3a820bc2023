import { truncateSync, writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import sharp from 'sharp';
import { findBrowser } from '../tools/findBrowser.ts';
import { expect, test } from './app.ts';

test.use({
  permissions: ['microphone'],
  launchOptions: {
    executablePath: await findBrowser(),
    // The simulated microphone records a beep every second.
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

test.beforeEach(async ({ app }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.openChats();
});

/** Records a video of one second with a moving square. */
async function film(page: Page): Promise<Buffer> {
  const bytes = await page.evaluate(async () => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 320, height: 180 });
    const context = canvas.getContext('2d') as CanvasRenderingContext2D;
    const recorder = new MediaRecorder(canvas.captureStream(25), { mimeType: 'video/webm' });
    const pieces: Blob[] = [];
    recorder.ondataavailable = ({ data }) => pieces.push(data);
    recorder.start();
    for (let frame = 0; frame < 25; frame++) {
      context.fillStyle = 'teal';
      context.fillRect(0, 0, 320, 180);
      context.fillStyle = 'white';
      context.fillRect(10 * frame, 70, 40, 40);
      await new Promise((resolve) => setTimeout(resolve, 40));
    }
    await new Promise((resolve) => {
      recorder.onstop = resolve;
      recorder.stop();
    });
    return [...new Uint8Array(await new Blob(pieces).arrayBuffer())];
  });
  return Buffer.from(bytes);
}

test('sends photos and a video, without files that are too large', async ({ app, page }, test) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  const noise = { type: 'gaussian' as const, mean: 128, sigma: 40 };
  const photo = sharp({ create: { width: 2400, height: 1800, channels: 3, background: 'white', noise } });
  const files = {
    'IMG_1.jpg': await photo.jpeg({ quality: 90 }).toBuffer(),
    'IMG_2.jpg': 'too large',
    'VID_1.webm': await film(page),
    'IMG_3.jpg': 'unreadable',
  };
  for (const [name, content] of Object.entries(files)) writeFileSync(test.outputPath(name), content);
  truncateSync(test.outputPath('IMG_2.jpg'), 29_360_128);
  await app.button('更多').tap();
  const chooser = page.waitForEvent('filechooser');
  await app.button('照片').tap();
  await (await chooser).setFiles(Object.keys(files).map((name) => test.outputPath(name)));
  await expect(page.getByText('文件大小超出了限制')).toBeVisible();
  const sent = page.getByRole('article').filter({ hasText: '已读' });
  const picture = sent.getByRole('button', { name: '查看图片' });
  await expect(picture).toHaveCount(1);
  const video = sent.getByRole('button', { name: '播放视频' });
  await expect(sent.getByRole('button', { name: 'IMG_3.jpg' })).toBeVisible();
  await expect(video.locator('img').first()).toHaveJSProperty('naturalWidth', 320);

  // If the user has deleted the photo from the phone, the viewer shows the one that was sent.
  await picture.tap();
  const viewed = page.getByRole('img', { name: '图片1' });
  await expect(viewed).toHaveAttribute('src', /^blob:/);
  await viewed.dispatchEvent('error');
  await expect(viewed).toHaveAttribute('src', /downloadFileById/);
  await expect(viewed).toHaveJSProperty('naturalWidth', 1920);

  // Now the files come from the mock backend.
  await page.goto('about:blank');
  await app.open();
  await app.openChats();
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await expect(picture.locator('img')).toHaveJSProperty('naturalWidth', 1920);
  await video.tap();
  await expect(page.locator('video')).toHaveJSProperty('ended', true);
  await page.getByRole('button', { name: '返回' }).last().tap();
  await expect(page.locator('video')).toHaveCount(0);
});

test('sends dropped files after a confirmation, and rejects folders', async ({ app, page }, test) => {
  await page.getByRole('button', { name: '马永强' }).tap();
  await expect(page.getByRole('article')).toHaveCount(2);
  const file = test.outputPath('对账单.csv');
  writeFileSync(file, '0号柴油,7.15');
  const session = await page.context().newCDPSession(page);
  const drop = async (...files: string[]) => {
    await app.betweenTaps();
    const data = { items: [], files, dragOperationsMask: 1 };
    // The first event only enters the element.
    for (const type of ['dragEnter', 'dragOver', 'dragOver', 'drop'] as const) {
      await session.send('Input.dispatchDragEvent', { type, x: 180, y: 400, data });
      if (type !== 'drop') await expect(page.getByText('松开发送文件')).toBeVisible();
    }
  };
  await drop(file, test.outputPath());
  await expect(page.getByText('无法发送，包含文件夹')).toBeVisible();
  await app.button('关闭').tap();
  await drop(file);
  const dialog = page.getByRole('dialog', { name: '发送给马永强' });
  await expect(dialog).toContainText('对账单.csv');
  await dialog.getByRole('button', { name: '发送' }).tap();
  await expect(page.getByRole('article')).toHaveCount(3);
  await expect(page.getByRole('article').last()).toHaveText(/未读.*对账单\.csv/);
});

test('records a voice message while the button is held', async ({ app, page }) => {
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await app.button('语音').tap();
  const button = app.button('按住说话');
  const { x, y } = await button.evaluate((element) => {
    const { left, right, top, bottom } = element.getBoundingClientRect();
    return { x: (left + right) / 2, y: (top + bottom) / 2 };
  });
  const messages = page.getByRole('article');
  await expect(messages).toHaveCount(6);
  const hold = async (ms: number, slide = 0) => {
    await page.mouse.move(x, y);
    await page.mouse.down();
    await expect(page.getByText('手指上滑，取消发送')).toBeVisible();
    await page.waitForTimeout(ms);
    await page.mouse.move(x, y - slide);
    if (slide) await expect(page.getByText('松开取消')).toBeVisible();
    await page.mouse.up();
  };
  await hold(0);
  await expect(page.getByText('说话时间太短')).toBeVisible();
  await hold(1200, 400);
  await hold(1200);
  const voice = page.getByRole('button', { name: /播放[23]秒语音/ });
  await expect(messages.filter({ hasText: '已读' }).filter({ has: voice })).toHaveCount(1);
  await voice.tap();
  await expect(page.getByRole('button', { name: /停止[23]秒语音/ })).toBeVisible();
  await expect(voice).toBeVisible();
  await expect(page.getByRole('button', { name: /秒语音/ })).toHaveCount(1);

  // A phone call interrupts the recording.
  await button.dispatchEvent('pointerdown', { button: 0, pointerId: 1, isPrimary: true });
  await page.waitForTimeout(1200);
  await button.dispatchEvent('pointercancel', { isPrimary: true });
  await expect(page.getByText(/录音中断了，发送已录下的[23]秒语音吗？/)).toBeVisible();
  await app.button('发送').tap();
  await expect(page.getByRole('button', { name: /秒语音/ })).toHaveCount(2);
});

test('opens pictures, voice messages and files from a driver', async ({ app, page }) => {
  await page.getByRole('button', { name: '何志远' }).tap();
  await page.getByRole('button', { name: '查看图片' }).tap();
  await expect(page.getByRole('img', { name: '图片1' })).toBeVisible();
  await page.getByRole('dialog').tap();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  const voice = app.button('播放6秒语音');
  await app.trouble({ path: '/file/downloadFileById', method: 'GET', status: 502 });
  await voice.tap();
  await expect(page.getByText('语音播放失败，请重试')).toBeVisible();
  await voice.tap();
  await expect(app.button('停止6秒语音')).toBeVisible();

  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: '开票信息.pdf' }).tap();
  expect((await download).suggestedFilename()).toBe('开票信息.pdf');
});
