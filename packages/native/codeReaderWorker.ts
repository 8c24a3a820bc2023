import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url';
import type { CodeAnswer } from './codeReader.ts';

/** Pixels. Photos have more than codes need and some phones can draw. */
const longestSide = 2400;

// By itself it would fetch this file from a host of others.
prepareZXingModule({ overrides: { locateFile: () => wasm } });
// The first reading takes by far the longest: this one passes while the camera opens.
readBarcodes(new ImageData(100, 100)).catch(() => {});

self.onmessage = async ({ data, ports: [caller] }: MessageEvent<ImageBitmap | Blob>) => {
  let answer: CodeAnswer;
  try {
    // A file that is no picture holds no code either.
    const picture = data instanceof Blob ? await createImageBitmap(data).catch(() => null) : data;
    const [code] = picture
      ? await readBarcodes(pixelsOf(picture), { maxNumberOfSymbols: 1, textMode: 'Plain' })
      : [];
    answer = { text: code?.text };
  } catch (error) {
    answer = { error: String(error) };
  }
  caller?.postMessage(answer);
};

function pixelsOf(picture: ImageBitmap): ImageData {
  const scale = Math.min(1, longestSide / Math.max(picture.width, picture.height));
  const width = Math.round(picture.width * scale);
  const height = Math.round(picture.height * scale);
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true });
  if (!context) throw new Error('No canvas');
  context.drawImage(picture, 0, 0, width, height);
  picture.close();
  return context.getImageData(0, 0, width, height);
}
