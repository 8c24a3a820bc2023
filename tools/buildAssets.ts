import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildFonts } from '../artwork/buildFonts.ts';
import { renderPictures } from '../artwork/renderPictures.ts';

/** Whose texts can be the first that a user sees: the first cut of the fonts holds their characters. */
const firstTexts = [
  ...[
    ...['packages/kv_component_library', 'packages/kv_ui', 'packages/native'],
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

/** Makes what the sources import from assets/: pictures from artwork/ and fonts cut to the app's texts. */
export async function buildAssets(): Promise<void> {
  const read = (files: string[]) => files.map((file) => readFileSync(file, 'utf8')).join('');
  await Promise.all([renderPictures(), buildFonts(read(firstTexts), read(texts))]);
}

function filesIn(folder: string, recursive = false): string[] {
  return readdirSync(folder, { recursive, encoding: 'utf8' })
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .map((file) => join(folder, file));
}
