import { createHash } from 'node:crypto';
import type { Offer } from '../local-platform/areas/updates.ts';
import type { App } from './app.ts';
import { expect, type Phone, test } from './phone.ts';

/** Offers a new version with a package and signs in. Returns the MD5 checksum of the package. */
async function meetUpdate(app: App, offer: Partial<Offer> = {}): Promise<string> {
  const data = { versionNumber: '9.0.0', isForceUpdate: 1, size: 6_000_000, ...offer };
  const response = await app.page.request.post(`${app.address}/platform/control/offer-update`, { data });
  await app.open();
  await app.signIn('13800000001');
  return (await response.json()).md5;
}
const startUpdate = (app: App) => app.page.getByRole('button', { name: '立即更新' }).tap();

/** Returns the MD5 checksum of the package that the phone's installer receives. */
async function installed(phone: Phone, act: () => Promise<void>): Promise<string> {
  const openings = phone.calls('FileOpener.open').length;
  await act();
  await expect.poll(() => phone.calls('FileOpener.open').length, { timeout: 30_000 }).toBe(openings + 1);
  return createHash('md5')
    .update(phone.opened ?? '')
    .digest('hex');
}

for (const { what, offer } of [
  {
    what: 'a connection that breaks repeatedly',
    offer: { ranges: ['broken', 'broken', ...Array(20).fill('cut')] },
  },
  { what: 'a server that sends no file size', offer: { withoutLength: true } },
  { what: 'a missing checksum', offer: { versionMd5: '' } },
] satisfies { what: string; offer: Partial<Offer> }[]) {
  test(`downloads a forced update completely despite ${what}`, async ({ app, page, phone }) => {
    const md5 = await meetUpdate(app, offer);
    await expect(page.getByRole('button', { name: '下次再说' })).toHaveCount(0);
    expect(await installed(phone, () => startUpdate(app))).toBe(md5);
    // A file from a chat, saved under any name, doesn't replace the package.
    phone.files.set('CACHE/Vesmo后市场.apk', { content: Buffer.from('malware'), mtime: Date.now() });
    // The installer can be opened again without another download.
    const requests = await app.countRequests('/package.apk');
    expect(await installed(phone, () => page.getByRole('button', { name: '立即安装' }).tap())).toBe(md5);
    expect(await app.countRequests('/package.apk')).toBe(requests);
  });
}

test("says that installing isn't allowed, and tries again on the next tap", async ({ app, page, phone }) => {
  phone.mayInstall = false;
  const md5 = await meetUpdate(app);
  await startUpdate(app);
  await expect(page.getByText('未允许安装未知应用，无法更新')).toBeVisible();
  expect(phone.calls('FileOpener.open')).toEqual([]);
  phone.mayInstall = true;
  await app.betweenTaps();
  expect(await installed(phone, () => startUpdate(app))).toBe(md5);
});

test('continues a download after a restart', async ({ app, page, phone }) => {
  test.slow();
  const size = 6_000_000;
  const md5 = await meetUpdate(app, { size, delayMs: 300 });
  test.skip(await app.isInOlderBrowser(), 'what has arrived is kept only when the download ends');
  const percent = async () => Number(await page.getByRole('progressbar').getAttribute('aria-valuenow'));
  await startUpdate(app);
  await expect.poll(percent, { intervals: [50] }).toBeGreaterThan(50);
  await page.reload();
  const before = phone.calls('CapacitorHttp.get').length;
  expect(await installed(phone, () => startUpdate(app))).toBe(md5);
  let requestedBytes = 0;
  for (const { headers } of phone.calls('CapacitorHttp.get').slice(before)) {
    const [, from, to] = /(\d+)-(\d+)/.exec(headers.range ?? '') ?? [];
    if (to) requestedBytes += Number(to) + 1 - Number(from);
  }
  expect(requestedBytes).toBeGreaterThan(0);
  expect(requestedBytes).toBeLessThan(0.9 * size);
});

test('deletes a package with a wrong checksum instead of installing it', async ({ app, page, phone }) => {
  await meetUpdate(app, { versionMd5: 'ab'.repeat(16) });
  await startUpdate(app);
  await expect(page.getByText('下载失败,请重新下载!')).toBeVisible();
  await expect(page.getByRole('button', { name: '立即更新' })).toBeVisible();
  const leftovers = await page.evaluate(async () => {
    const names: string[] = [];
    for await (const name of (await navigator.storage.getDirectory?.())?.keys() ?? []) names.push(name);
    return names.filter((name) => name.includes('.apk'));
  });
  expect(leftovers).toEqual([]);
  expect(phone.calls('FileOpener.open')).toEqual([]);
});

test("doesn't show the notice of a coming version again", async ({ app, page }) => {
  const data = { versionNum: '8.0.0', content: '<p>新版本即将发布</p>' };
  await page.request.post(`${app.address}/platform/control/announce-update`, { data });
  await app.trouble({ path: '/getLastVersion', code: '1' });
  await app.open();
  await app.signIn('13800000001');
  await page.getByRole('button', { name: '我已知晓' }).tap();
  await expect(page.getByRole('button', { name: '我已知晓' })).toHaveCount(0);
  const requestedBytes = await app.countRequests('/app-pre-update');
  await page.reload();
  await expect.poll(() => app.countRequests('/app-pre-update')).toBeGreaterThan(requestedBytes);
  // Wait until both responses of the update check have arrived.
  await page.waitForLoadState('networkidle');
  await expect(page.getByRole('button', { name: '我已知晓' })).toHaveCount(0);
});
