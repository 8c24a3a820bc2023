import { createHash } from 'node:crypto';
import { mkdir, readFile, writeFile } from 'node:fs/promises';
import subsetFont from 'subset-font';

const output = 'assets/fonts';
const packages = 'node_modules/@fontsource';
const weights = ['400', '500', '700'];
const ascii = Array.from({ length: 95 }, (_, index) => String.fromCharCode(0x20 + index)).join('');
const punctuation = '，。、；：？！…—·“”‘’（）《》【】「」～￥¥％°×';

/**
 * Builds three sets of fonts. They are separate because browsers lay out the whole page again whenever a font
 * arrives:
 *
 * - first.css contains small inline fonts with only the characters of `firstTexts`, so that the login page
 *   appears quickly.
 * - app-….woff2 contain the characters of `texts`, one file for each weight. The home page needs few other fonts.
 * - rest.css contains all characters in slices. The browser fetches a slice when one of its characters appears.
 *   This font family must be last in `font-family`: browsers prepare all faces of a family for each text size,
 *   and a hundred slices would take longer than the rest of the first page.
 */
export async function buildFonts(firstTexts: string, texts: string): Promise<void> {
  const firstCharacters = listCharacters(firstTexts);
  const characters = listCharacters(firstTexts + texts);
  const inputs = [
    firstCharacters,
    characters,
    await readFile('artwork/buildFonts.ts'),
    await readFile(`${packages}/noto-sans-sc/package.json`),
  ];
  const stamp = `/* ${createHash('sha256').update(inputs.join()).digest('hex')} */\n`;
  const present = await readFile(`${output}/first.css`, 'utf8').catch(() => '');
  if (present.startsWith(stamp)) return;

  await mkdir(output, { recursive: true });
  const chinese = (weight: string) => `noto-sans-sc/files/noto-sans-sc-chinese-simplified-${weight}`;
  await Promise.all([
    ...weights.map((weight) => cutFont(`first-${weight}`, chinese(weight), firstCharacters)),
    ...weights.map((weight) => cutFont(`app-${weight}`, chinese(weight), characters)),
    // Used in the names of all routes. Otherwise the browser would fetch a whole slice for this character.
    cutFont('arrow', 'noto-sans-sc/files/noto-sans-sc-109-400', '→'),
    cutFont('digits', 'roboto/files/roboto-latin-700', `${ascii}¥`),
  ]);
  await writeFile(`${output}/rest.css`, await describeSlices());
  const first = weights.map((weight) => fontFace('Noto_Sans_SC', weight, 'block', `./first-${weight}.woff2`));
  await writeFile(`${output}/first.css`, stamp + first.join(''));
}

const listCharacters = (texts: string) =>
  [...new Set(ascii + punctuation + texts)]
    .filter((one) => one >= ' ')
    .sort()
    .join('');

async function cutFont(name: string, source: string, characters: string): Promise<void> {
  const font = await readFile(`${packages}/${source}-normal.woff2`);
  const options = { targetFormat: 'woff2', keepFeatures: [], noHinting: true } as const;
  await writeFile(`${output}/${name}.woff2`, await subsetFont(font, characters, options));
}

/** Returns the @font-face rules for the slices of the font package. The first slices contain rare characters. */
async function describeSlices(): Promise<string> {
  const ranges: Record<string, string> = JSON.parse(
    await readFile(`${packages}/noto-sans-sc/unicode.json`, 'utf8'),
  );
  const slices = Object.entries(ranges).filter(([name]) => /\d/.test(name));
  const owners = new Map<number, number>();
  slices.forEach(([, range], slice) => {
    for (const [, from = '', to = from] of range.matchAll(/U\+(\w+)(?:-(\w+))?/gi)) {
      // Skip emoji, which are above 0xffff. Phones have their own in colour.
      const last = Math.min(Number.parseInt(to, 16), 0xffff);
      for (let code = Number.parseInt(from, 16); code <= last; code++) owners.set(code, slice);
    }
  });
  const characters = [...owners].sort(([a], [b]) => a - b);

  // If two rules contain the same character, the later one wins. So a slice may also list characters of later
  // slices. This turns its long list of single characters into a few ranges and halves the style sheet.
  const claim = (slice: number) => {
    const visible = characters.filter(([, owner]) => owner <= slice);
    const isOwn = (index: number) => visible[index]?.[1] === slice;
    const ends = visible.map(([code], index) => {
      if (!isOwn(index)) return '';
      if (!isOwn(index - 1)) return `,U+${code.toString(16)}`;
      return isOwn(index + 1) ? '' : `-${code.toString(16)}`;
    });
    return ends.join('').slice(1);
  };
  return slices
    .flatMap(([name], slice) => {
      const file = `@fontsource/noto-sans-sc/files/noto-sans-sc-${name.replace(/\W/g, '')}`;
      const range = claim(slice);
      if (!range) return [];
      // The app's content security policy forbids inline fonts here, hence "no-inline".
      return weights.map((weight) =>
        fontFace('Noto_Sans_SC_rest', weight, 'swap', `${file}-${weight}-normal.woff2?no-inline`, range),
      );
    })
    .join('');
}

function fontFace(family: string, weight: string, display: string, url: string, range?: string): string {
  const characters = range ? `;unicode-range:${range}` : '';
  return `@font-face{font-family:${family};font-weight:${weight};font-display:${display};src:url(${url})format("woff2")${characters}}\n`;
}
