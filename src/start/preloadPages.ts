import { when } from 'mobx';
import { HttpClient } from '#common/request/HttpClient.ts';
import { isLoggedIn } from '#common/session/loginState.ts';
import { sleep } from '#common/sleep.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { loadOtherFonts } from './fonts.ts';
import { routeTable } from './routes.ts';

/**
 * Fetches what later pages need before a tap asks for it: fonts and the main page's code when somebody signs in
 * or leaves the app alone for a while, the other pages' when the main page stands. Browsers have few connections,
 * and running code takes time: it takes one page at a time and lets the app's requests go first.
 */
export async function preloadPages(): Promise<void> {
  await Promise.race([when(isLoggedIn), waitForQuiet(4000)]);
  const main = fetchPages([routeTable['/main']]);
  // They lay out again all that stands there, and take the network from that page's code.
  const loadFonts = () => waitForQuiet(1000).then(loadOtherFonts);
  void main.then(loadFonts, loadFonts);
  try {
    await main;
    await when(() => appNavigator.stack.some(({ name }) => name === '/main'));
    // Nobody hurries through the samples.
    const others = Object.entries(routeTable).filter(([name]) => !name.startsWith('/samples'));
    await fetchPages(others.map(([, load]) => load));
  } catch {
    // Without a network now, each further try would spoil a page for later.
  }
}

/** Ends when for so many ms nobody has touched or typed anything and no request was under way. */
async function waitForQuiet(ms: number): Promise<void> {
  const watch = new AbortController();
  let since = performance.now();
  const restart = () => {
    since = performance.now();
  };
  for (const type of ['pointerdown', 'keydown', 'input']) addEventListener(type, restart, watch);
  while (performance.now() - since < ms) {
    await sleep(200);
    if (HttpClient.inFlight) restart();
  }
  watch.abort();
}

async function fetchPages(pages: (() => Promise<unknown>)[]): Promise<void> {
  for (const load of pages) {
    await HttpClient.whenIdle();
    await load();
  }
}
