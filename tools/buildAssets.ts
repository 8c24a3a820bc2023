import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildFonts } from '../artwork/buildFonts.ts';
import { renderPictures } from '../artwork/renderPictures.ts';
import { palette } from '../packages/kv_ui/palette.ts';

/** Files with texts that may be on the first page that a user sees. The first fonts contain only these characters. */
const firstTexts = [
  ...[
    ...['packages/kv_component_library/dialogs', 'packages/kv_ui', 'packages/native'],
    ...['agreements', 'request', 'session', 'sms', 'views'].map((folder) => `src/common/${folder}`),
    ...['src/start', 'src/start/splash', 'src/start/main', 'src/pages/account'],
  ].flatMap((folder) => filesIn(folder)),
  'src/pages/site/JoinInvitation.tsx',
  'src/pages/site/JoinSiteView.tsx',
  'src/pages/site/ReviewPage.tsx',
  'src/pages/site/SiteReviewFailedPage.tsx',
  'src/pages/site/SiteUnderReviewView.tsx',
];

/** Files with the app's own texts and words that often appear in responses: places, names, goods. */
const texts = [
  ...['src', 'packages'].flatMap((folder) => filesIn(folder, true)),
  'local-platform/areas/regions.ts',
  'artwork/frequentWords.txt',
];

/**
 * Creates the files in assets/: the colours as CSS, the pictures from artwork/, and fonts with only the app's
 * characters.
 */
export async function buildAssets(): Promise<void> {
  mkdirSync('assets', { recursive: true });
  writeFileSync('assets/palette.css', paletteStyles());
  const read = (files: string[]) => files.map((file) => readFileSync(file, 'utf8')).join('');
  await Promise.all([renderPictures(), buildFonts(read(firstTexts), read(texts))]);
}

/** Returns each colour as hex and as "4 134 254". The oldest supported web views need the latter for transparency. */
function paletteStyles(): string {
  const lines = Object.entries(palette).map(([name, colour]) => {
    const channels = colour.match(/[^#]{2}/g)?.map((channel) => Number.parseInt(channel, 16));
    return `  --${name}: ${colour};\n  --${name}-rgb: ${channels?.join(' ')};\n`;
  });
  return `:root {\n${lines.join('')}}\n`;
}

function filesIn(folder: string, recursive = false): string[] {
  return readdirSync(folder, { recursive, encoding: 'utf8' })
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .map((file) => join(folder, file));
}
