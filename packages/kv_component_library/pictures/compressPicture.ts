const KiB = 1024;
const MiB = 1024 * KiB;

/** Formats that all phones can display. iPhones' HEIC isn't one of them. */
const commonFormat = /^image\/(jpeg|png|webp|gif)$/;
/** JPEG quality in percent for small pictures in other formats. */
const defaultQuality = 75;

/**
 * Returns the JPEG quality in percent for a picture of this size in bytes, or null if it is small enough to
 * stay as it is.
 */
export function jpegQualityPercent(size: number): number | null {
  if (size < 512 * KiB) return null;
  if (size === 512 * KiB) return 100;
  if (size <= 2 * MiB) return 75;
  return size <= 4 * MiB ? 65 : 50;
}

/**
 * Returns the size to which a picture is reduced: as small as possible, but at least 1920 × 1080. Pictures
 * are never enlarged.
 */
export function fitPicture(width: number, height: number): [width: number, height: number] {
  const factor = Math.min(1, Math.max(1920 / width, 1080 / height));
  return [Math.round(width * factor), Math.round(height * factor)];
}

/**
 * Converts large pictures, and formats that some phones can't display, to JPEG. The result is upright and
 * contains no position, time or device. Throws if the file isn't a picture, whatever its size.
 */
export async function compressPicture(file: File): Promise<File> {
  const picture = await loadPicture(file);
  const quality = jpegQualityPercent(file.size);
  if (quality === null && commonFormat.test(file.type)) return file;
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = fitPicture(picture.naturalWidth, picture.naturalHeight);
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  // JPEG has no transparency. Without a white background, transparent areas would become black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return writeJpeg(canvas, quality ?? defaultQuality);
}

/**
 * Loads a picture to measure or draw it. Throws if the file isn't a picture. Doesn't use `decode()`, because
 * on Android that fails for photos of more than about 30 megapixels.
 */
export async function loadPicture(file: File): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = URL.createObjectURL(file);
  try {
    await new Promise((resolve, reject) => {
      picture.onload = resolve;
      picture.onerror = () => reject(new Error(`${file.name} can't be shown.`));
    });
    return picture;
  } finally {
    URL.revokeObjectURL(picture.src);
  }
}

/** Returns the content of the canvas as a JPEG file. `quality` is in percent. */
export async function writeJpeg(canvas: HTMLCanvasElement, quality: number): Promise<File> {
  const jpeg = await new Promise<Blob | null>((resolve) => {
    canvas.toBlob(resolve, 'image/jpeg', quality / 100);
  });
  if (!jpeg) throw new Error('The picture could not be written.');
  return new File([jpeg], `${Date.now()}.jpg`, { type: jpeg.type });
}
