const KiB = 1024;
const MiB = 1024 * KiB;

/** What every phone can show; the HEIC of iPhones is none. */
const commonFormat = /^image\/(jpeg|png|webp|gif)$/;
/** Percent, for a small picture of any other format. */
const defaultQuality = 75;

/** JPEG quality in percent for a picture of so many bytes; null for one that is small enough as it is. */
export function jpegQualityPercent(size: number): number | null {
  if (size < 512 * KiB) return null;
  if (size === 512 * KiB) return 100;
  if (size <= 2 * MiB) return 75;
  return size <= 4 * MiB ? 65 : 50;
}

/** Shrinks in proportion as long as both sides keep at least 1920 × 1080; nothing is enlarged. */
export function fitPicture(width: number, height: number): [width: number, height: number] {
  const factor = Math.min(1, Math.max(1920 / width, 1080 / height));
  return [Math.round(width * factor), Math.round(height * factor)];
}

/**
 * Large pictures, and those that not every phone can show, are written anew: upright, and without place, time and
 * device. Fails when it is no picture, however small.
 */
export async function compressPicture(file: File): Promise<File> {
  const picture = await loadPicture(file);
  const quality = jpegQualityPercent(file.size);
  if (quality === null && commonFormat.test(file.type)) return file;
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = fitPicture(picture.naturalWidth, picture.naturalHeight);
  const context = canvas.getContext('2d') as CanvasRenderingContext2D;
  // JPEG has no transparency: without a ground it would turn black.
  context.fillStyle = 'white';
  context.fillRect(0, 0, canvas.width, canvas.height);
  context.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return writeJpeg(canvas, quality ?? defaultQuality);
}

/**
 * Ready to be measured and drawn; fails when it is no picture. `decode` would also refuse photos of more than some 30
 * megapixels on Android.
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

/** What has been drawn, as a file; the quality in percent. */
export async function writeJpeg(canvas: HTMLCanvasElement, quality: number): Promise<File> {
  const jpeg = await new Promise<Blob | null>((resolve) => {
    canvas.toBlob(resolve, 'image/jpeg', quality / 100);
  });
  if (!jpeg) throw new Error('The picture could not be written.');
  return new File([jpeg], `${Date.now()}.jpg`, { type: jpeg.type });
}
