import { readdirSync, readFileSync } from 'node:fs';
import type { Plugin } from 'vite';

export const licenseFile = 'licenses.md';

/** Packages that Vite doesn't list, because they run in workers, are fonts or contain other projects' files. */
const packages = [
  '@fontsource/noto-sans-sc',
  '@fontsource/roboto',
  '@sqlite.org/sqlite-wasm',
  'hash-wasm',
  'pdfjs-dist',
  'zxing-wasm',
];

/** Adds missing licences to the list that Vite creates (`build.license`). */
export function moreLicenses(): Plugin {
  return {
    name: 'more-licenses',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const list = bundle[licenseFile];
        if (list?.type !== 'asset')
          throw new Error(`Vite has created no ${licenseFile}. Check build.license in vite.config.ts.`);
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
  if (!files.length)
    throw new Error(`No licence file in ${folder}. Update the packages in tools/moreLicenses.ts.`);
  const texts = files.sort().map((file) => readFileSync(`${folder}/${file}`, 'utf8').trim());
  return `## ${name}\n\n${texts.join('\n\n')}\n`;
}
