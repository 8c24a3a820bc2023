import qrcode from 'qrcode';

/**
 * Makes a QR code of a text, one pixel for each of its dots, without a margin. It can be read with a part of it
 * covered.
 */
export function writeCode(text: string): Promise<ImageBitmap> {
  const { size, data } = qrcode.create(text, { errorCorrectionLevel: 'H' }).modules;
  const picture = new ImageData(size, size);
  for (const [dot, isDark] of data.entries()) {
    const shade = isDark ? 0 : 255;
    picture.data.set([shade, shade, shade, 255], dot * 4);
  }
  return createImageBitmap(picture);
}
