import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import sharp from 'sharp';

const drawings = import.meta.glob<string>('./**/*.svg', { eager: true, query: '?raw', import: 'default' });
const recipes = import.meta.glob<() => string>('./images/**/*.ts', { eager: true, import: 'default' });

/** Maps each rendered picture to the hash of its SVG source. */
const manifest = 'assets/pictures.json';

/**
 * Renders every source in images/ as WebP to the same path in assets/images/. A source is an SVG file, or a
 * TypeScript file whose default export returns SVG. Pictures in vector/ stay SVG. Unchanged pictures are
 * skipped. Pictures without a source are deleted.
 */
export async function renderPictures(): Promise<void> {
  const sources = [
    ...Object.entries(drawings),
    ...Object.entries(recipes).map(([file, draw]) => [file, draw()] as const),
  ];
  const pictures = new Map(sources.map(([file, svg]) => [toOutput(file), svg]));
  const before: Record<string, string> = JSON.parse(await readFile(manifest, 'utf8').catch(() => '{}'));
  const renderer = await readFile('artwork/renderPictures.ts');

  const after = await Promise.all(
    [...pictures].map(async ([output, svg]) => {
      const hash = createHash('sha256').update(renderer).update(svg).digest('base64url');
      if (before[output] !== hash || !existsSync(output)) {
        await mkdir(dirname(output), { recursive: true });
        await writeFile(output, output.endsWith('.svg') ? svg : await render(svg));
      }
      return [output, hash];
    }),
  );
  const strays = Object.keys(before).filter((output) => !pictures.has(output));
  await Promise.all(strays.map((output) => rm(output, { force: true })));
  await writeFile(manifest, JSON.stringify(Object.fromEntries(after), null, 2));
}

function toOutput(file: string): string {
  if (file.startsWith('./vector/')) return file.replace('./vector', 'assets');
  return file.replace('.', 'assets').replace(/\w+$/, 'webp');
}

async function render(svg: string): Promise<Buffer> {
  const source = Buffer.from(svg);
  const { width, height } = await sharp(source).metadata();
  // Sources are drawn in design px, of which a phone shows one as 1 to 1.5 physical pixels.
  const isScene = width * height > 100_000;
  return sharp(source, { density: 72 * (isScene ? 1.5 : 2) })
    .webp(isScene ? { quality: 80, smartSubsample: true } : { nearLossless: true, quality: 60, effort: 6 })
    .toBuffer();
}
