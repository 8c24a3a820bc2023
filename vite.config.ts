import { defineConfig } from 'vitest/config';
import { contentPolicy } from './tools/contentPolicy.ts';
import { localPlatform } from './tools/localPlatform.ts';
import { licenseFile, moreLicenses } from './tools/moreLicenses.ts';
import { preact as react } from './tools/preact/plugin.ts';
import { precompile } from './tools/precompile.ts';
import { preloadFonts } from './tools/preloadFonts.ts';
import { readSettings } from './tools/settings.ts';

/**
 * By default, the build would create a chunk for each small module that two pages share, and the main page
 * would load ninety of them. Here, everything needed at start-up is in the first chunk, and all other shared
 * modules of the app are in one more. The home page's first requests have their own chunk, so that they can
 * be sent before the shared one has loaded.
 */
const codeSplitting = {
  groups: [
    { name: 'index', tags: ['$initial' as const], priority: 2 },
    { name: 'homeRequests', test: /src\/pages\/home\/api/, priority: 1 },
    { name: 'shared', test: (id: string) => !id.includes('node_modules'), minShareCount: 2 },
  ],
};

export default defineConfig(({ command }) => {
  const settings = readSettings(command === 'build');
  return {
    define: { __SETTINGS__: JSON.stringify(settings) },
    plugins: [
      react(),
      localPlatform(),
      contentPolicy(settings),
      preloadFonts(),
      precompile(),
      moreLicenses(),
    ],
    // Pictures are created by artwork/ and imported by the code. No files are served unprocessed.
    publicDir: false,
    // The dev server searches these files for packages to prepare. Finding another one later would reload the page.
    optimizeDeps: { entries: ['index.html', '{packages,src}/**/*Worker.ts'] },
    build: {
      // Chromium 92, like Safari 16.3, only lacks static blocks. With `chrome92` here, the build would also
      // replace private fields, which is slower in all browsers.
      target: ['es2022', 'safari16.3'],
      cssTarget: ['chrome92', 'safari16.4'],
      assetsDir: 'code',
      license: { fileName: licenseFile },
      // All supported browsers can preload modules, or work well without it.
      modulePreload: { polyfill: false },
      rolldownOptions: { output: { codeSplitting } },
    },
    test: {
      silent: 'passed-only',
      // In ms. Vitest's defaults are too short for a busy machine.
      testTimeout: 60_000,
      hookTimeout: 60_000,
      include: [
        'src/**/*.test.{ts,tsx}',
        'packages/**/*.test.{ts,tsx}',
        'local-platform/**/*.test.ts',
        'tools/**/*.test.ts',
      ],
    },
  };
});
