import { execSync, spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { createServer, build as viteBuild } from 'vite';
import { runBench } from '../bench/runBench.ts';
import { demoAccounts } from '../local-platform/demoAccounts.ts';
import { serve } from '../local-platform/serve.ts';
import { buildAssets } from './buildAssets.ts';
import { drawIcons } from './drawIcons.ts';
import { adjustAndroid, adjustIos, requireHttps } from './phoneProjects.ts';
import { readSettings } from './settings.ts';
import { takeScreenshots } from './takeScreenshots.ts';

/* Contains one function for each script in package.json. */

const port = Number(process.env.PORT || 8080);

export async function build(): Promise<void> {
  await buildAssets();
  // Vite's module runner, which loads this file, sets 'development'. The build would keep that.
  process.env.NODE_ENV = 'production';
  await viteBuild({ logLevel: 'warn' });
}

export async function start(): Promise<void> {
  await build();
  const { address } = await serve({ port, appFolder: 'dist', isBusy: true });
  console.log(`\nVesmo后市场  ${address}\n\n${demoAccounts.join('\n')}\n`);
}

export async function dev(): Promise<void> {
  await buildAssets();
  const server = await createServer({ server: { port, strictPort: true, host: '127.0.0.1' } });
  await server.listen();
  server.printUrls();
  console.log(`\n${demoAccounts.join('\n')}\n`);
}

/** Creates the Android and iOS projects, or updates existing ones with the current app. */
export async function phones(): Promise<void> {
  const settings = readSettings(true);
  requireHttps([...Object.values(settings.hosts), settings.mapTiles]);
  await build();
  for (const [platform, adjust, pictures] of [
    ['android', adjustAndroid, 'android/app/src/main/res'],
    ['ios', adjustIos, 'ios/App/App/Assets.xcassets'],
  ] as const) {
    if (!existsSync(platform)) cap('add', platform);
    adjust(platform, settings.version);
    await drawIcons(pictures);
    cap('sync', platform);
  }
}

/** Runs the checks that are fast enough for every commit. */
export async function check(): Promise<void> {
  await buildAssets();
  run('@biomejs/biome/bin/biome', 'ci', '--error-on-warnings', '.');
  run('typescript/bin/tsc', '--noEmit');
  run('vitest/vitest.mjs', 'run');
}

export function format(): void {
  run('@biomejs/biome/bin/biome', 'check', '--write', '.');
}

export async function test(): Promise<void> {
  await check();
  await build();
  run('@playwright/test/cli.js', 'test');
}

export async function bench(): Promise<void> {
  await build();
  await runBench();
}

export async function screenshots(): Promise<void> {
  await build();
  await takeScreenshots();
}

/** Capacitor's command line requires Node.js 22. With an older version, npx downloads it. */
function cap(...args: string[]): void {
  if (Number.parseInt(process.versions.node, 10) >= 22) run('@capacitor/cli/bin/capacitor', ...args);
  else execSync(`npx --yes --package=node@22 cap ${args.join(' ')}`, { stdio: 'inherit' });
}

/** Runs a script of a package with Node.js. The files in node_modules/.bin differ between systems. */
function run(script: string, ...args: string[]): void {
  const { status, error } = spawnSync(process.execPath, [`node_modules/${script}`, ...args], {
    stdio: 'inherit',
  });
  if (error) throw error;
  if (status !== 0) process.exit(status ?? 1);
}
