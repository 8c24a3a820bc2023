import { when } from 'mobx';
import { HttpClient } from '#common/request/HttpClient.ts';
import { sleep } from '#common/sleep.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { routeTable } from './routes.ts';

/**
 * Fetches the code of pages before a tap asks for it: the main page's at once, the others' when that stands.
 * Browsers have few connections, so it takes one page at a time and lets the app's requests go first.
 */
export async function fetchAhead(): Promise<void> {
  const isMain = ({ name }: { name: string }) => name === '/main';
  try {
    await fetchPages(routeTable.filter(isMain));
    await when(() => appNavigator.stack.some(isMain));
    await fetchPages(routeTable);
  } catch {
    // Without a network now, each further try would spoil a page for later.
  }
}

async function fetchPages(rows: typeof routeTable): Promise<void> {
  for (const row of rows) {
    do await sleep(100);
    while (HttpClient.underWay);
    await row.page();
  }
}
