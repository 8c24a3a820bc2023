import { accessSync, constants } from 'node:fs';
import { createRequire } from 'node:module';
import { delimiter, join } from 'node:path';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The browser that BROWSER_PATH names, else an installed one, else the one that comes with the packages. */
export async function findBrowser(): Promise<string> {
  const named = process.env.BROWSER_PATH;
  const installed = (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(isProgram);
  return named || installed || unpackBrowser();
}

/** Bare machines lack the libraries that it needs: its package brings them only where it finds this. */
function unpackBrowser(): Promise<string> {
  process.env.AWS_LAMBDA_JS_RUNTIME ??= 'nodejs22.x';
  return createRequire(import.meta.url)('@sparticuz/chromium').executablePath();
}

function isProgram(file: string): boolean {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
