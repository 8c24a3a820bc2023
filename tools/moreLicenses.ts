import { readdirSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';

export const licenseFile = 'licenses.md';

/** Vite lists only packages in the app's main scripts. These run in workers, are fonts, or bring files of others. */
const packages = [
  '@fontsource/noto-sans-sc',
  '@fontsource/roboto',
  '@sqlite.org/sqlite-wasm',
  'hash-wasm',
  'pdfjs-dist',
  'zxing-wasm',
];

/** Adds the licences that are missing in the list that Vite writes (`build.license`). */
export function moreLicenses(): Plugin {
  return {
    name: 'more-licenses',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const list = bundle[licenseFile];
        if (list?.type !== 'asset') throw new Error(`Vite has written no ${licenseFile}.`);
        list.source = [list.source, ...packages.map(describe)].join('\n');
      },
    },
  };
}

function describe(name: string): string {
  const folder = `node_modules/${name}`;
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter((file) =>
    /(^|[\\/])license[^\\/]*$/i.test(file),
  );
  if (!files.length) throw new Error(`${folder} has no licence.`);
  const texts = files.sort().map((file) => readFileSync(`${folder}/${file}`, 'utf8').trim());
  return `## ${name}\n\n${texts.join('\n\n')}\n`;
}
