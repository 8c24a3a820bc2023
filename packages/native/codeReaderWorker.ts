import { prepareZXingModule, type ReaderOptions, readBarcodes } from 'zxing-wasm/reader';
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url';
import type { CodeResponse } from './codeReader.ts';

const options: ReaderOptions = { maxNumberOfSymbols: 1, textMode: 'Plain' };
/** Slower options that also find small, dim and blurred codes. */
const thorough: ReaderOptions = { ...options, downscaleFactor: 2, tryDenoise: true };

/** Maximum side length in px. Larger photos aren't necessary for codes, and some phones can't draw them. */
const photoSide = 2400;
const roughSide = 720;

/** Used for all pictures, because phones are slow to free the memory of many canvases. */
const canvas = new OffscreenCanvas(1, 1);
let looks = 0;

// By default, the library would download this file from a public server.
prepareZXingModule({ overrides: { locateFile: () => wasm } });
// The first call is by far the slowest, so make it while the camera is opening.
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
  // A file that isn't a picture contains no code.
  const picture = await createImageBitmap(file).catch(() => null);
  return picture ? readBarcodes(pixelsOf(picture, photoSide), thorough) : [];
}

/**
 * Searches a camera picture for a code. Most codes are QR codes. Searching thoroughly for all kinds would
 * take slow phones half a second, so only every fourth picture is searched for other kinds, in a lower
 * resolution.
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
