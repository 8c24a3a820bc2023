import sharp from 'sharp';
import { expect, test } from './app.ts';

/** Returns a photo like those of phones: stored sideways, with an EXIF orientation. */
const photo = () => {
  const noise = { type: 'gaussian' as const, mean: 128, sigma: 40 };
  return sharp({ create: { width: 2400, height: 1800, channels: 3, background: 'white', noise } })
    .jpeg({ quality: 90 })
    .withMetadata({ orientation: 6 })
    .toBuffer();
};

test('uploads photos upright, scaled down and as JPEG, and rejects other files', async ({ app, page }) => {
  await app.open();
  await app.signIn('13800000001');
  await expect(page.getByText('工作台')).toBeVisible();
  await page.goto('about:blank');
  await page.goto(`${app.address}/#/samples/permissionsAndPictures`);

  const choose = async (name: string, mimeType: string, buffer: Buffer) => {
    await page.getByRole('button', { name: '上传图片' }).tap();
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('button', { name: '从手机相册选择' }).tap();
    await (await chooser).setFiles({ name, mimeType, buffer });
  };

  const readStored = async () => {
    const id = await page.getByText(/^\d{10,}$/).textContent();
    const response = await page.request.get(`${app.address}/platform/api/file/downloadFileById?fileId=${id}`);
    return sharp(await response.body()).metadata();
  };

  await choose('IMG_1.jpg', 'image/jpeg', await photo());
  const stored = await readStored();
  expect(stored).toMatchObject({ format: 'jpeg', width: 1800, height: 2400 });
  expect(stored.exif).toBeUndefined();

  // A small picture, but in a format that older phones can't show.
  const small = sharp({ create: { width: 300, height: 200, channels: 3, background: 'teal' } });
  await choose('IMG_2.avif', 'image/avif', await small.avif().toBuffer());
  await expect.poll(readStored).toMatchObject({ format: 'jpeg', width: 300, height: 200 });

  await choose('IMG_3.jpg', 'image/jpeg', Buffer.from('text'));
  await expect(page.getByText('上传图片格式错误，请重新上传')).toBeVisible();
});
