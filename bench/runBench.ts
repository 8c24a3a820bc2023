import { type BrowserContext, type CDPSession, chromium, type Page } from '@playwright/test';
import { serve } from '../local-platform/serve.ts';
import { findBrowser } from '../tools/findBrowser.ts';
import { measureChat } from './measureChat.ts';
import { measureHome } from './measureHome.ts';
import { measureMap } from './measureMap.ts';
import { measureOrderSearch } from './measureOrderSearch.ts';
import { measureScan } from './measureScan.ts';
import { measureStart, signIn } from './measureStart.ts';

const runs = 7;
/**
 * Number of openings before the measurement. Until then, the heap also grows because the browser compiles
 * code. After that, growth means a leak.
 */
const warmUp = 60;
const slowdown = 4;

type Figures = Record<string, number>;
type StorageState = Awaited<ReturnType<BrowserContext['storageState']>>;

/** Prints measurements of the built app on a simulated phone of 375 × 812 with a slow processor. */
export async function runBench(): Promise<void> {
  const server = await serve({ port: 0, appFolder: 'dist' });
  const browser = await chromium.launch({ executablePath: await findBrowser() });
  const measure = async <T>(
    what: (page: Page, session: CDPSession, address: string) => Promise<T>,
    storageState?: StorageState,
  ) => {
    const context = await browser.newContext({
      storageState,
      viewport: { width: 375, height: 812 },
      hasTouch: true,
      isMobile: true,
    });
    const page = await context.newPage();
    const session = await context.newCDPSession(page);
    await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown });
    const figures = await what(page, session, server.address);
    await context.close();
    return figures;
  };

  const signedIn = await measure(signIn);
  const starts: Figures[] = [];
  // Alternate the measurements, so that other work on this machine affects all of them equally.
  for (let run = 0; run < runs; run++) {
    starts.push({
      ...(await measure(barePage)),
      ...(await measure(measureStart, signedIn)),
      ...(await measure(loginPage)),
    });
  }
  for (const name of Object.keys(starts[0] ?? {}))
    print(name, median(starts.map((figures) => figures[name] ?? 0)));
  for (const what of [openings, measureHome, measureMap, measureOrderSearch, measureScan, measureChat])
    for (const [name, value] of Object.entries(await measure(what))) print(name, value);
  await browser.close();
  await server.close();
}

const print = (name: string, value: number) => console.log(name.padEnd(56) + value.toFixed(1).padStart(8));

const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1] ?? 0;

/** Measures an almost empty page for comparison: the time that any page needs on this machine. */
async function barePage(page: Page, _session: CDPSession, address: string): Promise<Figures> {
  const body = '<h1>Hello</h1>';
  await page.route('**', (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(address);
  return { 'comparison: empty page, drawn after, ms': await page.evaluate(whenDrawn, undefined) };
}

/** Measures the login page with an empty cache. */
async function loginPage(page: Page, session: CDPSession, address: string): Promise<Figures> {
  const scripts = new Set<string>();
  const inlined = new Set<string>();
  const sizes = new Map<string, number>();
  await session.send('Network.enable');
  session.on('Network.responseReceived', ({ requestId, type, response }) => {
    if (type === 'Script') scripts.add(requestId);
    if (response.url.startsWith('data:')) inlined.add(requestId);
  });
  session.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (!inlined.has(requestId)) sizes.set(requestId, encodedDataLength);
  });
  await page.addInitScript(() => {
    localStorage.setItem('showPrivacy', 'true');
    localStorage.setItem('checkSplash', 'true');
    const work = { blocked: 0, end: 0 };
    new PerformanceObserver((list) => {
      for (const { startTime, duration, entryType } of list.getEntries()) {
        work.end = Math.max(work.end, startTime + duration);
        if (entryType === 'longtask') work.blocked += duration - 50;
      }
    }).observe({ entryTypes: ['longtask', 'resource'] });
    Object.assign(window, { work });
  });
  await page.goto(address);
  const time = await page.evaluate(whenDrawn, '/login_code_pwd');
  // Shorter than the 4 s without requests after which the app prefetches the code of other pages.
  await page.waitForTimeout(3000);
  const work = await page.evaluate(
    () => (window as unknown as { work: Record<'blocked' | 'end', number> }).work,
  );
  const loaded = [...sizes];
  const sum = (files: typeof loaded) => files.reduce((bytes, [, size]) => bytes + size, 0) / 1024;
  return {
    'login page: scripts, kB compressed': sum(loaded.filter(([id]) => scripts.has(id))),
    'login page: everything, kB': sum(loaded),
    'login page: requests': loaded.length,
    'login page: drawn after, ms': time,
    'login page: idle after, ms': Math.max(time, work.end),
    'login page: blocked, ms': work.blocked,
    'login page: heap, MB': await heap(session),
  };
}

/** Measures opening and closing a page with a list a hundred times. */
async function openings(page: Page, session: CDPSession, address: string): Promise<Figures> {
  await page.goto(`${address}/#/samples`);
  const button = page.getByRole('button', { name: '列表' });
  await button.waitFor();
  // Wait until the code of other pages has been prefetched. This starts after 4 s without requests.
  await page.waitForTimeout(6000);
  const times: number[] = [];
  let before = 0;
  for (let opening = -warmUp; opening < 100; opening++) {
    if (opening === 0) before = await heap(session);
    const tapped = await button.evaluate((element: HTMLElement) => {
      const now = performance.now();
      element.click();
      return now;
    });
    times.push((await page.evaluate(whenDrawn, '/samples/list')) - tapped);
    await page.goBack();
    await page.locator('[data-route="/samples/list"]').waitFor({ state: 'detached' });
    // A tap sooner than this would be ignored as an accidental second tap.
    await page.waitForTimeout(500);
  }
  return {
    'page with a list: drawn after a tap, ms': median(times),
    'page with a list: heap before 100 openings, MB': before,
    'page with a list: heap after 100 openings, MB': await heap(session),
  };
}

/** Runs in the browser. Returns the time at which the page with the given route was drawn, or any page by default. */
function whenDrawn(name?: string): Promise<number> {
  return new Promise((resolve) => {
    const look = () => {
      const page = document.querySelector(`${name ? `[data-route="${name}"]` : ''} :is(h1, header)`);
      if (page) requestAnimationFrame(() => setTimeout(() => resolve(performance.now())));
      else requestAnimationFrame(look);
    };
    look();
  });
}

async function heap(session: CDPSession): Promise<number> {
  await session.send('HeapProfiler.collectGarbage');
  return (await session.send('Runtime.getHeapUsage')).usedSize / 1024 / 1024;
}
