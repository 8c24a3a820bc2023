import qrcode from 'qrcode';

/** Creates a QR code with one px per dot and without a margin. It stays readable if a part is covered. */
export function writeCode(text: string): Promise<ImageBitmap> {
  const { size, data } = qrcode.create(text, { errorCorrectionLevel: 'H' }).modules;
  const picture = new ImageData(size, size);
  for (const [dot, isDark] of data.entries()) {
    const shade = isDark ? 0 : 255;
    picture.data.set([shade, shade, shade, 255], dot * 4);
  }
  return createImageBitmap(picture);
}
