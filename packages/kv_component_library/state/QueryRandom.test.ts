import { configure } from 'mobx';
import { expect, vi } from 'vitest';
import { invalidateQueries, startAutoRefetch } from '#kv_component_library/navigation/invalidation.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { pass, testRandomly } from '#kv_component_library/testing/testRandomly.ts';
import { UnreliableNetwork } from '#kv_component_library/testing/UnreliableNetwork.ts';
import { failures } from './failures.ts';
import { PagedListController } from './PagedListController.ts';
import { Query } from './Query.ts';

/*
 * Orders change while the user opens and closes pages, scrolls, loses the network or leaves the app. In the
 * end, each page must show the newest orders when the user returns to it.
 */

let setInBackground: (inBackground: boolean) => void;
vi.mock('#native/appState.ts', () => ({
  watchAppState: (callback: typeof setInBackground) => {
    setInBackground = callback;
  },
}));

let network: UnreliableNetwork;
/** Stands for the orders that the service has stored. */
let version = 0;

/** Returns null if there is no response. */
const fetchOrders = <T>(describe: (version: number) => T) =>
  network.request(() => ({ ok: true as const, data: describe(version) })).catch(() => null);

class Orders {
  readonly total = new Query('order', () => fetchOrders((version) => version));
  readonly list = new PagedListController<{ id: number; version: number }>(
    'order',
    ({ pageNum }) => fetchOrders((version) => ({ list: [{ id: pageNum, version }], total: 3 })),
    { id: ({ id }) => id, pageSize: 1 },
  );

  start(): void {
    void this.total.load();
    void this.list.refresh();
  }
}
const shownOrders = () => appNavigator.currentPage?.controller(Orders);

const actions = {
  openOrders: () => void appNavigator.push('/samples/first'),
  /** This page has no data, so the orders aren't refetched only because it closes. */
  openOtherPage: () => void appNavigator.push('/samples/second'),
  openDialog: () => void appNavigator.show({ name: 'dialog', view: null }),
  close: () => appNavigator.pop(),
  scroll: () => void shownOrders()?.list.loadMore(),
  reload: () => void shownOrders()?.total.load(),
  change() {
    version++;
    setTimeout(() => invalidateQueries('order'), 300);
  },
  switchNetwork() {
    network.state = network.state === 'down' ? 'unreliable' : 'down';
    if (network.state !== 'down') failures.retryNetworkErrors();
  },
  /** Another user changes orders meanwhile. */
  async leaveApp() {
    setInBackground(true);
    version++;
    await pass(6 * 60_000);
    setInBackground(false);
  },
};
const actionNames = Object.keys(actions) as (keyof typeof actions)[];

vi.useFakeTimers();
configure({ enforceActions: 'never' });
startAutoRefetch();
appNavigator.register({
  '/samples/first': async () => ({ default: Object.assign(() => null, { controllers: [Orders] }) }),
  '/samples/second': async () => ({ default: () => null }),
});

testRandomly('shows the newest data on each page after changes and failures', 1000, async (random) => {
  network = new UnreliableNetwork(random);
  version = 0;
  // The clock was set back, so start to measure the next absence now.
  setInBackground(false);
  await appNavigator.replaceAll('/samples/first');
  shownOrders();
  for (let step = 0; step < 10; step++) {
    const name = random.oneOf(actionNames);
    const ms = random.oneOf([10, 500, 2000, 5000]);
    random.steps.push(`${name}, then ${ms} ms`);
    await actions[name]();
    await pass(0);
    // Creates the controller of a new page, as its view would do.
    shownOrders();
    await pass(ms);
  }
  network.state = 'reliable';
  await pass(30_000);
  failures.retryNetworkErrors();
  for (let depth = appNavigator.stack.length; depth > 0; depth--) {
    await pass(10_000);
    const { total, list } = shownOrders() ?? {};
    if (total) expect([total.data, total.isStale]).toEqual([version, false]);
    if (list) expect(new Set(list.items.map((item) => item.version))).toEqual(new Set([version]));
    if (depth > 1) appNavigator.pop();
  }
});
