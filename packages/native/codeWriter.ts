import { prepareZXingModule, purgeZXingModule, writeBarcode } from 'zxing-wasm/writer';
import wasm from 'zxing-wasm/writer/zxing_writer.wasm?url';

/** By itself it would fetch this file from a host of others. */
const overrides = { locateFile: () => wasm };

/**
 * Makes a QR code of a text, one pixel for each of its dots, without a margin. It can be read with a part of it
 * covered. Weighs much: import it only when it is needed.
 */
export async function writeCode(text: string): Promise<ImageBitmap> {
  prepareZXingModule({ overrides });
  const options = { format: 'QRCode', options: 'ecLevel=H', addQuietZones: false } as const;
  const { symbol, error } = await writeBarcode(text, options).catch((reason) => {
    // What could not be loaded would fail for good.
    purgeZXingModule();
    throw reason;
  });
  if (error) throw new Error(error);
  const picture = new ImageData(symbol.width, symbol.height);
  for (const [dot, light] of symbol.data.entries()) picture.data.set([light, light, light, 255], dot * 4);
  return createImageBitmap(picture);
}
