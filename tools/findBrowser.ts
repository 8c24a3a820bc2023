import { accessSync, constants, existsSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { rename, rm } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const { env } = process;

/**
 * Returns the path of the browser for the journeys. BROWSER_PATH sets another one. On Linux x64, this is the
 * headless browser from the npm packages, with which the journeys take 25% less time than with an installed
 * Chrome.
 */
export async function findBrowser(): Promise<string> {
  if (env.BROWSER_PATH) return env.BROWSER_PATH;
  if (process.platform === 'linux' && process.arch === 'x64') return unpackBrowser();
  const browser = [
    ...(env.PATH ?? '').split(delimiter).flatMap((folder) => names.map((name) => join(folder, name))),
    '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
    ...[env.PROGRAMFILES, env['PROGRAMFILES(X86)'], env.LOCALAPPDATA].map(
      (folder = '') => `${folder}\\Google\\Chrome\\Application\\chrome.exe`,
    ),
  ].find(isProgram);
  if (!browser) {
    throw new Error(
      'No browser found. Install Chrome, or set BROWSER_PATH to the path of a Chromium-based browser.',
    );
  }
  return browser;
}

/**
 * The package unpacks its browser to the temporary folder, and treats an incomplete copy as complete. Unpack
 * to a new folder and rename it at the end, because several processes can start at the same time.
 */
async function unpackBrowser(): Promise<string> {
  const folder = fileURLToPath(new URL('../node_modules/@sparticuz/chromium/unpacked', import.meta.url));
  if (!existsSync(folder)) {
    const { TMPDIR } = env;
    const part = mkdtempSync(`${folder}-`);
    env.TMPDIR = part;
    // The package only unpacks the system libraries that a minimal machine lacks if this variable is set.
    env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs22.x';
    await createRequire(import.meta.url)('@sparticuz/chromium').executablePath();
    if (TMPDIR) env.TMPDIR = TMPDIR;
    else delete env.TMPDIR;
    const fonts = join(part, 'fonts/fonts.conf');
    writeFileSync(fonts, readFileSync(fonts, 'utf8').replaceAll('/tmp/', `${folder}/`));
    await rename(part, folder).catch(() => rm(part, { recursive: true }));
  }
  env.LD_LIBRARY_PATH = join(folder, 'al2023/lib');
  env.FONTCONFIG_PATH = join(folder, 'fonts');
  return join(folder, 'chromium');
}

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
