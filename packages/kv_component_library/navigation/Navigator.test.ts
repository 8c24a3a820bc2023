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

it('gives a page its arguments and its opener the result', async () => {
  const result = app.push('/samples/second', { id: '7' });
  await loaded();
  expect(app.top?.arguments).toEqual({ id: '7' });
  app.pop('chosen');
  expect(await result).toBe('chosen');
  expect(names()).toEqual(['/samples/first']);
});

it('closes just the route that is meant, and only once', async () => {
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

it('opens no page that is not wanted any more when its code arrives', async () => {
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

it('puts a page in the place of all others without one more for a moment', async () => {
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

it('shows that a page takes long, and opens it just once when the user goes back and taps again', async () => {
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
  'stays where it is when %s cannot be opened',
  async (name) => {
    app.onMissingPage = vi.fn();
    expect(await app.push(name)).toBeUndefined();
    await app.replaceAll(name);
    expect(names()).toEqual(['/samples/first']);
    expect(app.onMissingPage).toHaveBeenCalledTimes(2);
  },
);

it('answers a press of the back key: interceptors, dialogs that refuse, then the topmost route', async () => {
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

it('opens nothing for a page that is covered or gone, and closes with it what it has opened', async () => {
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

it('opens what a tab wants only while the tab shows, and finds its controller from above', async () => {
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

it('begins a page anew in its place, for the same opener', async () => {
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

it('makes a controller at the first look-up, finds it from above and releases it with its page', async () => {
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
