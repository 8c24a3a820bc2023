import sharp from 'sharp';
import { findBrowser } from '../tools/findBrowser.ts';
import { expect, test } from './phone.ts';

test.use({
  permissions: ['microphone'],
  launchOptions: {
    executablePath: await findBrowser(),
    args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
  },
});

test('scales down a photo of 36 megapixels and removes its EXIF data', async ({ app, page, phone }) => {
  const photo = sharp({ create: { width: 8000, height: 4500, channels: 3, background: 'teal' } });
  const notes = { IFD0: { Make: 'Maker' }, IFD3: { GPSLatitude: '34/1 14/1 0/1' } };
  // Real photos of this size are larger than 1 MB, a plain one is not.
  phone.picture = Buffer.concat([await photo.withExif(notes).jpeg().toBuffer(), Buffer.alloc(1 << 20)]);
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByText('工作台')).toBeVisible();
  await page.goto('about:blank');
  await page.goto(`${app.address}/#/samples/permissionsAndPictures`);
  await app.button('上传图片').tap();
  await app.button('拍照').tap();
  const id = await page.getByText(/^\d{10,}$/).textContent();
  const file = await page.request.get(`${app.address}/platform/api/file/downloadFileById?fileId=${id}`);
  const stored = await sharp(await file.body()).metadata();
  expect(stored).toMatchObject({ width: 1920, height: 1080 });
  expect(stored.exif).toBeUndefined();
});

test("sends a video from the phone's camera, and deletes the copy", async ({ app, page, phone }) => {
  await app.open();
  await app.signIn('13800000001');
  await app.openChats();
  await page.getByRole('button', { name: '赵师傅' }).tap();
  await app.button('更多').tap();
  await app.button('录像').tap();
  await expect.poll(() => phone.calls('Camera.recordVideo')).toHaveLength(1);
  // The first recording was cancelled. This one succeeds.
  phone.video = Buffer.from('video');
  await app.button('录像').tap();
  const sent = page.getByRole('article').filter({ hasText: '未读' });
  await expect(sent.getByRole('button', { name: '播放视频' })).toHaveCount(1);
  await expect.poll(() => [...phone.files.keys()]).toEqual([]);
});

test.describe(() => {
  test.use({ system: 'ios' });
  test('uploads a large file once on iPhones, even if it takes long', async ({ app, page, phone }) => {
    await page.clock.install();
    await app.open();
    await app.signIn('13800000001');
    await app.openChats();
    await page.getByRole('button', { name: '赵师傅' }).tap();
    await app.trouble({ path: '/file/uploadFile', delay: 2000 });
    await app.button('更多').tap();
    const chooser = page.waitForEvent('filechooser');
    await app.button('文件').tap();
    const file = { name: '现场.mov', mimeType: 'video/quicktime', buffer: Buffer.alloc(3_000_000) };
    await (await chooser).setFiles(file);
    await expect.poll(() => phone.calls('FileTransfer.uploadFile')).toHaveLength(1);
    await page.clock.fastForward('01:30');
    const sent = page.getByRole('article').filter({ hasText: '未读' });
    await expect(sent.getByRole('button', { name: '现场.mov' })).toBeVisible();
    expect(phone.calls('FileTransfer.uploadFile')).toHaveLength(1);
  });
});
