import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { serve } from './serve.ts';

let appFolder: string;
let server: Awaited<ReturnType<typeof serve>>;

beforeAll(async () => {
  appFolder = await mkdtemp(join(tmpdir(), 'app-'));
  await mkdir(join(appFolder, 'code'));
  await writeFile(join(appFolder, 'index.html'), '<title>App</title>');
  await writeFile(join(appFolder, 'code/main-1a2b.js'), 'run();'.repeat(1000));
  server = await serve({ port: 0, appFolder });
});

afterAll(async () => {
  await server.close();
  await rm(appFolder, { recursive: true });
});

test('browsers keep hashed files, compressed, and ask again for the page', async () => {
  const page = await fetch(server.address);
  expect(await page.text()).toBe('<title>App</title>');
  expect(page.headers.get('cache-control')).toBe('no-cache');

  const code = await fetch(`${server.address}/code/main-1a2b.js`);
  expect(await code.text()).toHaveLength(6000);
  expect(code.headers.get('cache-control')).toContain('immutable');
  expect(code.headers.get('content-encoding')).toBe('gzip');

  const missing = await fetch(`${server.address}/code/main-0000.js`);
  expect([missing.status, missing.headers.get('cache-control')]).toEqual([404, 'no-cache']);
});

test('a dropped answer fails once', async () => {
  const body = JSON.stringify({ path: '/agreements', drop: true });
  await fetch(`${server.address}/platform/control/trouble`, { method: 'POST', body });
  const ask = () => fetch(`${server.address}/platform/api/agreements`);
  await expect(ask()).rejects.toThrow('fetch failed');
  expect((await ask()).status).toBe(200);
});

test('a taken port is named', async () => {
  const port = Number(new URL(server.address).port);
  await expect(serve({ port, appFolder })).rejects.toThrow(`Port ${port} is taken`);
});
