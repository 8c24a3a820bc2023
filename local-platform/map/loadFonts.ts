import { createHash } from 'node:crypto';
import { existsSync } from 'node:fs';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import sharp from 'sharp';
import subsetFont from 'subset-font';
import { newId } from '../newId.ts';

const folder = '.cache/map-fonts';
const sources = [
  'node_modules/@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-500-normal.woff2',
  'node_modules/@fontsource/roboto/files/roboto-latin-700-normal.woff2',
];

/** Lets pictures show these characters, also on machines that have no Chinese font. */
export async function loadFonts(texts: string): Promise<void> {
  const characters = [...new Set(texts)].sort().join('');
  for (const source of sources) {
    const name = createHash('sha256').update(source).update(characters).digest('hex').slice(0, 16);
    const file = `${folder}/${name}.ttf`;
    if (!existsSync(file)) {
      const options = { targetFormat: 'truetype', keepFeatures: [], noHinting: true } as const;
      const font = await subsetFont(await readFile(source), characters, options);
      // Tests start several platforms at once: none may find half a file.
      const draft = `${folder}/${newId()}`;
      await mkdir(folder, { recursive: true });
      await writeFile(draft, font);
      await rename(draft, file);
    }
    // Once a text has been drawn with it, texts in other pictures find it, too.
    await sharp({ text: { text: characters.slice(0, 1), fontfile: file } }).toBuffer();
  }
}
