import { reaction } from 'mobx';
import { beforeEach, expect, it, vi } from 'vitest';
import { Navigator } from './Navigator.ts';
import type { Page } from './Pages.ts';
import type { Route } from './Route.ts';

class Counter {
  static released = 0;
  readonly route: Route;

  constructor(route: Route) {
    this.route = route;
  }

  release() {
    Counter.released++;
  }
}

const nothing: Page = () => null;
const counting: Page = Object.assign(() => null, { controllers: [Counter] });

let app: Navigator;
beforeEach(async () => {
  app = new Navigator();
  app.register({
    '/samples/first': async () => ({ default: nothing }),
    '/samples/second': async () => ({ default: counting }),
    '/samples/broken': () => Promise.reject(new Error('no network')),
  });
  await app.replaceAll('/samples/first');
});

const names = () => app.stack.map((route) => route.name);
const loaded = () => new Promise((resolve) => setTimeout(resolve));

it('passes arguments to a page and its result to the opener', async () => {
  const result = app.push('/samples/second', { id: '7' });
  await loaded();
  expect(app.top?.arguments).toEqual({ id: '7' });
  app.pop('chosen');
  expect(await result).toBe('chosen');
  expect(names()).toEqual(['/samples/first']);
});

it('closes only the given route, and only once', async () => {
  const response = app.show<boolean>({ name: 'question', view: null });
  const dialog = app.top;
  void app.push('/samples/second');
  await loaded();
  dialog?.close(true);
  dialog?.close(false);
  expect(names()).toEqual(['/samples/first', '/samples/second']);
  expect(await response).toBe(true);
});

it('opens a page once when its button is tapped twice', async () => {
  void app.push('/samples/second');
  void app.push('/samples/second');
  await loaded();
  expect(names()).toEqual(['/samples/first', '/samples/second']);
});

it("doesn't open a page if the user moves on while it loads", async () => {
  void app.push('/samples/second');
  await loaded();
  void app.push('/samples/first');
  app.back();
  await loaded();
  expect(names()).toEqual(['/samples/first']);

  void app.replaceAll('/samples/second');
  await app.replaceAll('/samples/first');
  await loaded();
  expect(names()).toEqual(['/samples/first']);

  // While the first call loads the page's code, the page that made it closes. The second call comes from the
  // page now on top, so it has to open the page.
  void app.push('/samples/second');
  app.top?.close();
  void app.show({ name: 'next', view: null });
  void app.push('/samples/second');
  await loaded();
  expect(names()).toEqual(['next', '/samples/second']);
});

it('replaces all pages without showing an additional one', async () => {
  const depths: number[] = [];
  const end = reaction(
    () => app.stack.length,
    (depth) => depths.push(depth),
  );
  await app.replaceAll('/samples/second');
  end();
  expect(names()).toEqual(['/samples/second']);
  expect(depths).toEqual([]);
});

it('shows the loading box for a slow page, and opens it once', async () => {
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  app.register({ '/samples/slow': () => arrival.then(() => ({ default: nothing })) });
  let boxIsUp = false;
  app.showLoading = () => {
    boxIsUp = true;
    return () => {
      boxIsUp = false;
    };
  };

  void app.push('/samples/slow');
  await vi.waitUntil(() => boxIsUp);
  app.back();
  void app.push('/samples/slow');
  void app.push('/samples/slow');
  arrive();
  await loaded();
  expect(names()).toEqual(['/samples/first', '/samples/slow']);
  expect(boxIsUp).toBe(false);
});

it.each(['/samples/unknown', '/samples/broken'] as const)(
  "stays on the page when %s can't be opened",
  async (name) => {
    app.onMissingPage = vi.fn();
    expect(await app.push(name)).toBeUndefined();
    await app.replaceAll(name);
    expect(names()).toEqual(['/samples/first']);
    expect(app.onMissingPage).toHaveBeenCalledTimes(2);
  },
);

it('passes the back key to interceptors, then dialogs, then the topmost route', async () => {
  void app.push('/samples/second');
  await loaded();
  const page = app.top;
  const endPage = app.interceptBack(() => log.push('page'), page);
  void app.show({ name: 'question', view: null, refusesBack: true });
  const endOverlay = app.interceptBack(() => log.push('overlay'));
  const log: string[] = [];

  expect(app.back()).toBe(true);
  endOverlay();
  expect(app.back()).toBe(true);
  expect(names()).toEqual(['/samples/first', '/samples/second', 'question']);
  app.pop();
  expect(app.back()).toBe(true);
  expect(log).toEqual(['overlay', 'page']);
  endPage();
  expect(app.back()).toBe(true);
  expect(names()).toEqual(['/samples/first']);
  expect(app.back()).toBe(false);
  expect(names()).toEqual(['/samples/first']);
});

it('ignores covered or closed pages, and closes dialogs together with their page', async () => {
  void app.push('/samples/second');
  await loaded();
  const page = app.top as Route;
  const response = page.show({ name: 'question', view: null });
  expect(await page.show({ name: 'late', view: null })).toBeUndefined();
  expect(await page.push('/samples/first')).toBeUndefined();
  void app.show({ name: 'message', view: null });
  page.close();
  expect(await response).toBeUndefined();
  await page.show({ name: 'late', view: null });
  expect(names()).toEqual(['/samples/first', 'message']);
});

it('opens routes for a tab only while the tab is visible', async () => {
  void app.push('/samples/second');
  await loaded();
  let isShown = false;
  const tab = (app.top as Route).createChild({ name: 'tab', controllers: [Counter] }, () => isShown);
  void tab.show({ name: 'late', view: null });
  isShown = true;
  void tab.show({ name: 'question', view: null });
  expect(names()).toEqual(['/samples/first', '/samples/second', 'question']);
  const [page, part] = [app.stack[1]?.controller(Counter), tab.controller(Counter)];
  expect(app.findController(Counter)).toBe(page);
  expect(part).not.toBe(page);

  Counter.released = 0;
  await app.replaceAll('/samples/first');
  expect(Counter.released).toBe(2);
});

it('restarts a page in place, and keeps its arguments and opener', async () => {
  const result = app.push('/samples/second', { id: '7' });
  await loaded();
  const before = app.findController(Counter);
  app.remount(app.top as Route);
  expect(app.findController(Counter)).not.toBe(before);
  expect(app.top?.arguments).toEqual({ id: '7' });
  expect(names()).toEqual(['/samples/first', '/samples/second']);
  app.pop('chosen');
  expect(await result).toBe('chosen');
});

it('creates controllers on demand, and disposes them with their page', async () => {
  expect(app.findController(Counter)).toBeUndefined();
  void app.push('/samples/second');
  await loaded();
  const lower = app.findController(Counter);
  void app.show({ name: 'dialog', view: null });
  expect(app.findController(Counter)).toBe(lower);
  void app.push('/samples/second');
  await loaded();
  expect(app.findController(Counter)).not.toBe(lower);

  const ended = vi.fn();
  lower?.route.after(0, ended);
  Counter.released = 0;
  await app.replaceAll('/samples/first');
  await loaded();
  expect(Counter.released).toBe(2);
  expect(ended).not.toHaveBeenCalled();
  expect(names()).toEqual(['/samples/first']);
});
