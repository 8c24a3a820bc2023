import { prepareZXingModule, type ReaderOptions, readBarcodes } from 'zxing-wasm/reader';
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url';
import type { CodeResponse } from './codeReader.ts';

const options: ReaderOptions = { maxNumberOfSymbols: 1, textMode: 'Plain' };
/** Finds small, dim and blurred codes, too. */
const thorough: ReaderOptions = { ...options, downscaleFactor: 2, tryDenoise: true };

/** Pixels. Photos have more than codes need and some phones can draw. */
const photoSide = 2400;
const roughSide = 720;

/** One for all pictures: phones are slow to take back the memory of many. */
const canvas = new OffscreenCanvas(1, 1);
let looks = 0;

// By itself it would fetch this file from a host of others.
prepareZXingModule({ overrides: { locateFile: () => wasm } });
// The first reading takes by far the longest: this one passes while the camera opens.
readBarcodes(new ImageData(100, 100)).catch(() => {});

self.onmessage = async ({ data, ports: [caller] }: MessageEvent<ImageBitmap | Blob>) => {
  let response: CodeResponse;
  try {
    const [code] = await (data instanceof Blob ? readPhoto(data) : look(data));
    response = { text: code?.text };
  } catch (error) {
    response = { error: String(error) };
  }
  caller?.postMessage(response);
};

async function readPhoto(file: Blob) {
  // A file that is no picture holds no code either.
  const picture = await createImageBitmap(file).catch(() => null);
  return picture ? readBarcodes(pixelsOf(picture, photoSide), thorough) : [];
}

/**
 * Most codes are QR codes. To look as closely for all kinds would take slow phones half a second: each fourth look is
 * for them, and a rough one.
 */
const look = (picture: ImageBitmap) =>
  ++looks % 4
    ? readBarcodes(pixelsOf(picture), { ...thorough, formats: ['QRCode'] })
    : readBarcodes(pixelsOf(picture, roughSide), options);

function pixelsOf(picture: ImageBitmap, maxSide = Number.POSITIVE_INFINITY): ImageData {
  const scale = Math.min(1, maxSide / Math.max(picture.width, picture.height));
  canvas.width = Math.round(picture.width * scale);
  canvas.height = Math.round(picture.height * scale);
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('No canvas');
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  picture.close();
  return context.getImageData(0, 0, canvas.width, canvas.height);
}
