import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildFonts } from '../artwork/buildFonts.ts';
import { renderPictures } from '../artwork/renderPictures.ts';
import { palette } from '../packages/kv_ui/palette.ts';

/** Whose texts can be the first that a user sees: the first cut of the fonts holds their characters. */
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

/** The app's own texts, and what services often send: places, names, goods. */
const texts = [
  ...['src', 'packages'].flatMap((folder) => filesIn(folder, true)),
  'local-platform/areas/regions.ts',
  'artwork/frequentWords.txt',
];

/** Makes what the sources import from assets/: colours, pictures from artwork/ and fonts cut to the app's texts. */
export async function buildAssets(): Promise<void> {
  mkdirSync('assets', { recursive: true });
  writeFileSync('assets/palette.css', paletteStyles());
  const read = (files: string[]) => files.map((file) => readFileSync(file, 'utf8')).join('');
  await Promise.all([renderPictures(), buildFonts(read(firstTexts), read(texts))]);
}

/** Each colour as it is, and as "4 134 254": the oldest web views can't fade one in any other way. */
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
