import { when } from 'mobx';
import { HttpClient } from '#common/request/HttpClient.ts';
import { isLoggedIn } from '#common/session/loginState.ts';
import { sleep } from '#common/sleep.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { loadOtherFonts } from './fonts.ts';
import { routeTable } from './routes.ts';

/**
 * Preloads what later pages need: the fonts and the code of the main page when the user logs in or does
 * nothing for a while, and the code of all other pages when the main page is open. Pages are loaded one at a
 * time, and only when no request is in flight, because browsers have few connections and running the code
 * takes time.
 */
export async function preloadPages(): Promise<void> {
  await Promise.race([when(isLoggedIn), waitForQuiet(4000)]);
  const main = fetchPages([routeTable['/main']]);
  // Load the fonts later, because they cause a new layout and would compete with the page's code for the network.
  const loadFonts = () => waitForQuiet(1000).then(loadOtherFonts);
  void main.then(loadFonts, loadFonts);
  try {
    await main;
    await when(() => appNavigator.stack.some(({ name }) => name === '/main'));
    // The samples are only for development.
    const others = Object.entries(routeTable).filter(([name]) => !name.startsWith('/samples'));
    await fetchPages(others.map(([, load]) => load));
  } catch {
    // Stop, because browsers don't retry code that failed to load. Each attempt without a network would break
    // another page.
  }
}

/** Waits until the user hasn't touched or typed anything and no request has been running for `ms` milliseconds. */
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
