/*
 * Starts the real server on a free port with a tiny app in a temporary folder and talks to it over
 * HTTP. The tests share this server, and its control endpoints reset the mock data and cause lost
 * connections. They cover caching, lost connections, the Host check, upload limits and a port
 * conflict.
 */
import { once } from 'node:events';
import { mkdir, mkdtemp, rm, writeFile } from 'node:fs/promises';
import { request as httpRequest } from 'node:http';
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
  // 6 characters 1000 times give the length of 6000 that the first test expects, and enough text
  // to be worth compressing.
  await writeFile(join(appFolder, 'code/main-1a2b.js'), 'run();'.repeat(1000));
  server = await serve({ port: 0, appFolder });
});

afterAll(async () => {
  // Stops the server first, so that nothing is served from the folder while it is being removed.
  await server.close();
  await rm(appFolder, { recursive: true });
});

test('lets browsers cache hashed files, but not the page itself', async () => {
  const page = await fetch(server.address);
  expect(await page.text()).toBe('<title>App</title>');
  expect(page.headers.get('cache-control')).toBe('no-cache');

  const code = await fetch(`${server.address}/code/main-1a2b.js`);
  expect(await code.text()).toHaveLength(6000);
  expect(code.headers.get('cache-control')).toContain('immutable');
  // `fetch` has already unpacked the body, but the header still shows how it was sent.
  expect(code.headers.get('content-encoding')).toBe('gzip');

  // An error must not be cached for a year, even under /code/.
  const missing = await fetch(`${server.address}/code/main-0000.js`);
  expect([missing.status, missing.headers.get('cache-control')]).toEqual([404, 'no-cache']);
});

// `atOnce` and `later` are the values of `registered` right after the lost connection and after
// some waiting. With `true` the login is never processed, with 'answered' it is processed before
// the connection is lost, and with 'early' only after it.
test.each([
  { drop: true, times: 1, atOnce: 0, later: 0 },
  { drop: 'answered', times: 'always', atOnce: 1, later: 1 },
  { drop: 'early', delay: 300, times: 1, atOnce: 0, later: 1 },
])(
  'processes a request with a lost connection ($drop) as configured',
  async ({ atOnce, later, ...trouble }) => {
    const post = (path: string, body: object, method = 'POST') =>
      fetch(`${server.address}/platform${path}`, { method, body: JSON.stringify(body) });
    const telephone = '13900000001';
    const login = { loginType: 1, accountName: telephone };
    const smsInfo = { telephone, code: '123456', businessType: 'TrovikAppRegister' };
    const accounts = async () => {
      const path = '/user/user-center/adapter/v1/user/search/accountSceneInfo';
      const response = await fetch(`${server.address}/platform${path}?accountName=${telephone}`);
      return (await response.json()).data.registered;
    };
    // All rows use the same telephone number, so an account from the previous row has to go first.
    await post('/control/reset', {});
    await post('/api/v1/sms/sendVerificationCode', smsInfo);

    // The remaining fields of the row (`drop`, `times` and perhaps `delay`) are sent as they are.
    await post('/control/trouble', { path: '/api/login', method: 'POST', ...trouble });
    const signIn = () => post('/bff/gas-station-bff/api/login', { ...login, smsInfo });
    await expect(signIn()).rejects.toThrow('fetch failed');
    expect(await accounts()).toBe(atOnce);
    // Polls because the delayed login registers the account only after the client has seen the
    // failure.
    await expect.poll(accounts).toBe(later);
    if (trouble.times === 'always') await expect(signIn()).rejects.toThrow('fetch failed');
    // Without this, the trouble that occurs 'always' would also break the last login.
    await fetch(`${server.address}/platform/control/trouble`, { method: 'DELETE' });
    expect((await signIn()).status).toBe(200);
  },
);

test('rejects a foreign Host header (DNS rebinding)', async () => {
  const { port } = new URL(server.address);
  // `fetch` doesn't allow to set the Host header.
  const statusFor = async (host: string) => {
    const clientRequest = httpRequest({
      port,
      path: '/platform/api/agreements',
      headers: { Host: `${host}:${port}` },
    });
    // `once` resolves to the list of the event's arguments, here just the response.
    const [response] = await once(clientRequest.end(), 'response');
    // Discards the body, which would otherwise stay unread and hold the connection.
    response.resume();
    return response.statusCode;
  };
  expect(await statusFor('localhost')).toBe(200);
  expect(await statusFor('elsewhere.example')).toBe(421);
});

test('accepts uploads that are larger than the limit for JSON', async () => {
  const large = 'x'.repeat(1_100_000);
  const upload = new FormData();
  upload.set('file', new Blob([large]));
  // `fetch` derives the content type from the body: multipart for the form, plain text for the
  // string. Both exceed the limit, but only the second is held to it.
  const send = (body: BodyInit) =>
    fetch(`${server.address}/platform/api/v1/sms/checkCode`, { method: 'POST', body });
  expect((await send(upload)).status).toBe(200);
  expect((await send(large)).status).toBe(413);
});

test('names the port if it is already in use', async () => {
  // The shared server is still listening on this port.
  const port = Number(new URL(server.address).port);
  await expect(serve({ port, appFolder })).rejects.toThrow(`Port ${port} is taken`);
});
