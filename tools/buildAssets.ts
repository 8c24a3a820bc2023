import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildFonts } from '../artwork/buildFonts.ts';
import { renderPictures } from '../artwork/renderPictures.ts';

/** Whose texts can be the first that a user sees: the first cut of the fonts holds their characters. */
const firstTexts = [
  ...['packages/kv_component_library', 'packages/kv_ui', 'packages/native'].flatMap(filesIn),
  ...['agreements', 'request', 'session', 'sms', 'views'].flatMap((folder) =>
    filesIn(`src/common/${folder}`),
  ),
  ...['src/start', 'src/start/splash', 'src/start/main', 'src/pages/account'].flatMap(filesIn),
  'src/pages/site/JoinInvitation.tsx',
  'src/pages/site/JoinSiteView.tsx',
  'src/pages/site/ReviewPage.tsx',
  'src/pages/site/SiteReviewFailedPage.tsx',
  'src/pages/site/SiteUnderReviewView.tsx',
];

/** Makes what the sources import from assets/: pictures from artwork/ and fonts cut to the app's texts. */
export async function buildAssets(): Promise<void> {
  const texts = firstTexts.map((file) => readFileSync(file, 'utf8')).join('');
  await Promise.all([renderPictures(), buildFonts(texts)]);
}

function filesIn(folder: string): string[] {
  return readdirSync(folder)
    .filter((file) => /(?<!\.test)\.tsx?$/.test(file))
    .map((file) => join(folder, file));
}
