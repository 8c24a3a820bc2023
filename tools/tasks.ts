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

/* One function for each script of package.json. */

const port = Number(process.env.PORT || 8080);

export async function build(): Promise<void> {
  await buildAssets();
  // Left to itself, the runner of this file would make a development build.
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

/** Leaves both phone projects ready to be built: new ones, or those that are there with the app of today. */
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

/** Quick enough for every commit. */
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

/** Capacitor's command line wants Node.js 22: an older one fetches that for it. */
function cap(...args: string[]): void {
  if (Number.parseInt(process.versions.node, 10) >= 22) run('@capacitor/cli/bin/capacitor', ...args);
  else execSync(`npx --yes --package=node@22 cap ${args.join(' ')}`, { stdio: 'inherit' });
}

/** Runs a script of a package: how the programs in node_modules/.bin are started depends on the system. */
function run(script: string, ...args: string[]): void {
  const { status, error } = spawnSync(process.execPath, [`node_modules/${script}`, ...args], {
    stdio: 'inherit',
  });
  if (error) throw error;
  if (status !== 0) process.exit(status ?? 1);
}
