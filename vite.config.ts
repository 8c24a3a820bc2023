import { defineConfig } from 'vitest/config';
import { contentPolicy } from './tools/contentPolicy.ts';
import { localPlatform } from './tools/localPlatform.ts';
import { licenseFile, moreLicenses } from './tools/moreLicenses.ts';
import { preact as react } from './tools/preact/plugin.ts';
import { precompile } from './tools/precompile.ts';
import { preloadFonts } from './tools/preloadFonts.ts';
import { readSettings } from './tools/settings.ts';

/**
 * Left to itself, the build makes a file of each small thing that two pages share: the main page would need
 * ninety. What the start needs stays in the first script; all else of ours that is shared is one file, but for the
 * home's first questions, which leave before that is there.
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
    // Pictures are built by artwork/ and imported where they are used; nothing is served by path.
    publicDir: false,
    // The dev server looks for packages in what these import. One that it found later would load the page anew.
    optimizeDeps: { entries: ['index.html', '{packages,src}/**/*Worker.ts'] },
    build: {
      // Chromium 92 lacks static blocks alone, as Safari 16.3 does. With its own name here, the build would replace
      // private fields, too, and make them slower for all.
      target: ['es2022', 'safari16.3'],
      cssTarget: ['chrome92', 'safari16.4'],
      assetsDir: 'code',
      license: { fileName: licenseFile },
      // All browsers that are built for either know it or do well without.
      modulePreload: { polyfill: false },
      rolldownOptions: { output: { codeSplitting } },
    },
    test: {
      silent: 'passed-only',
      // ms. Vitest's own limits are too short for a busy machine.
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
