import icon from '#assets/icon.svg';
import background from '#assets/images/mine/bg_site_qrcode.webp';
import { environment } from '#common/environment.ts';
import { settings } from '#common/settings.ts';
import { sleep } from '#common/sleep.ts';
import { palette } from '#kv_ui/palette.ts';
import { writeCode } from '#native/codeWriter.ts';
import type { SiteInfo } from '#pages/site/models.ts';
import { breakLines } from './breakLines.ts';

/** All lengths are units of the poster's design. */
const width = 686;
const height = 990;
/** Pixels per unit. High enough for printing. */
const scale = 2;

const fonts = 'Noto_Sans_SC, Noto_Sans_SC_rest, sans-serif';

/** Returns a PNG picture of the poster with the site's QR code. */
export async function drawPoster({ id, siteName }: SiteInfo): Promise<Blob> {
  const folder = new URL(`${environment.webHost}/${settings.webFolder}`, location.href);
  const name = siteName ?? '';
  const [ground, logo, code] = await Promise.all([
    loadPicture(background),
    loadPicture(icon),
    writeCode(`${folder}/trovik/scan/site/siteId=${id}`),
    // Load the characters of the name, because the app may not have used them yet. If this fails, another
    // font is used.
    Promise.race([document.fonts.load(`600 40px ${fonts}`, name).catch(() => {}), sleep(3000)]),
  ]);

  const canvas = document.createElement('canvas');
  canvas.width = width * scale;
  canvas.height = height * scale;
  const context = canvas.getContext('2d');
  if (!context) throw new Error('No canvas');
  context.scale(scale, scale);
  context.drawImage(ground, 0, 0, width, height);
  drawCode(context, code, logo);
  drawTexts(context, name);
  return new Promise((resolve, reject) => {
    canvas.toBlob((picture) => (picture ? resolve(picture) : reject(new Error('No picture'))));
  });
}

const codeTop = 410;
const codeSize = 360;

function drawCode(context: CanvasRenderingContext2D, code: ImageBitmap, logo: HTMLImageElement): void {
  context.imageSmoothingEnabled = false;
  context.drawImage(code, (width - codeSize) / 2, codeTop, codeSize, codeSize);
  context.imageSmoothingEnabled = true;
  const middle = codeTop + codeSize / 2;
  context.fillStyle = palette.white;
  context.fillRect(width / 2 - 28, middle - 28, 56, 56);
  context.drawImage(logo, width / 2 - 24, middle - 24, 48, 48);
}

function drawTexts(context: CanvasRenderingContext2D, name: string): void {
  context.textAlign = 'center';
  context.textBaseline = 'top';
  context.fillStyle = palette.ink;
  context.font = `600 40px ${fonts}`;
  const lines = breakLines(name, 2, (line) => context.measureText(line).width <= 520);
  for (const [index, line] of lines.entries()) {
    context.fillText(line, width / 2, codeTop + codeSize + 36 + index * 44);
  }
}

async function loadPicture(address: string): Promise<HTMLImageElement> {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
}
