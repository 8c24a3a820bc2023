import { readFile } from 'node:fs/promises';
import { Blob, Face, Font } from 'harfbuzzjs';
import subsetFont from 'subset-font';

/** Returns the outline of a text as an SVG path. `size` is in px, `x` the centre and `y` the baseline. */
export type Lettering = (text: string, size: number, x: number, y: number) => string;

/**
 * Loads the fonts to draw text as shapes. The renderer can't use fonts itself: some machines have no Chinese
 * font, and on Windows it can't open font files in a folder with Chinese characters.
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
  // In SVG, y increases downwards.
  font.setScale(em, -em);
  return font;
}
