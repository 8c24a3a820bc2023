import { readFile } from 'node:fs/promises';
import { Blob, Face, Font } from 'harfbuzzjs';
import subsetFont from 'subset-font';

/** The outline of a text of so many px, with its middle at x, on the line y. */
export type Lettering = (text: string, size: number, x: number, y: number) => string;

/**
 * Lets texts be drawn as shapes: what makes the pictures finds no Chinese font on some machines, and on Windows
 * can't open one that lies in a folder with Chinese letters.
 */
export async function loadLettering(): Promise<Lettering> {
  const latin = await readFont('roboto/files/roboto-latin-700');
  const chinese = await readFont('noto-sans-sc/files/noto-sans-sc-chinese-simplified-500');
  return (text, size, x, y) => {
    const scale = size / em;
    const glyphs = [...text].map((character) => {
      const code = character.codePointAt(0) ?? 0;
      const font = latin.glyph(code) ? latin : chinese;
      const glyph = font.glyph(code) ?? 0;
      return { outline: font.glyphToPath(glyph), width: font.glyphHAdvance(glyph) * scale };
    });
    let end = x - glyphs.reduce((sum, { width }) => sum + width, 0) / 2;
    const outlines = glyphs.map(({ outline, width }) => {
      const start = end;
      end += width;
      return outline.replace(/([-\d.]+),([-\d.]+)/g, (_, across, down) =>
        [start + across * scale, y + down * scale].map((px) => px.toFixed(2)).join(),
      );
    });
    return outlines.join('');
  };
}

const em = 1000;

async function readFont(name: string): Promise<Font> {
  const file = await readFile(`node_modules/@fontsource/${name}-normal.woff2`);
  const unpacked = await subsetFont(file, undefined, { targetFormat: 'truetype', keepAllGlyphs: true });
  const font = new Font(new Face(new Blob(unpacked)));
  // In pictures, y grows downwards.
  font.setScale(em, -em);
  return font;
}
