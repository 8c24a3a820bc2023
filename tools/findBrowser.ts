import { accessSync, constants, existsSync, mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import { rename, rm } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
const { env } = process;

/**
 * Returns the browser that BROWSER_PATH names. By default, that is the one from the packages: it draws no windows, so
 * the journeys take a quarter less time than in an installed one. Only Linux on x64 can run it.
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
    throw new Error('No browser found: install Chrome, or name one based on Chromium in BROWSER_PATH.');
  }
  return browser;
}

/**
 * Its package unpacks into the temporary folder, and takes whatever lies there for whole. So it gets a folder that
 * takes its place when all is there: others may start at the same time.
 */
async function unpackBrowser(): Promise<string> {
  const folder = fileURLToPath(new URL('../node_modules/@sparticuz/chromium/unpacked', import.meta.url));
  if (!existsSync(folder)) {
    const { TMPDIR } = env;
    const part = mkdtempSync(`${folder}-`);
    env.TMPDIR = part;
    // Bare machines lack the libraries that it needs: the package brings them only where it finds this.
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
