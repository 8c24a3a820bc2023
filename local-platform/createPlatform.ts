import { Hono } from 'hono';
import { control } from './control.ts';
import { defences, sensibleSize } from './defences.ts';
import type { Account } from './newAccount.ts';
import { services } from './services.ts';

/**
 * Passed to each area. An area is a function in a file with the same name. It creates its demo data, declares
 * its endpoints, and returns what other areas may use.
 */
export interface Platform extends ReturnType<typeof services> {
  /** Returns the state of another area: `const { siteOf } = use(sites)` */
  use<T>(area: (platform: Platform) => T): T;
  /** The logged-in accounts by their tokens. */
  sessions: Map<string, Account>;
  /** Whether new orders arrive while the app is used. False in tests, so that the data doesn't change. */
  isBusy: boolean;
  /** For endpoints that don't return JSON, such as files and web pages. */
  app: Hono;
}

type Area = (platform: Platform) => unknown;
const areaFiles = import.meta.glob<Record<string, Area>>(['./areas/*.ts', '!./areas/*.test.ts'], {
  eager: true,
});

/** Creates a mock of the whole platform with its own state. */
export function createPlatform({ isBusy = false } = {}): Hono {
  let platform = start(isBusy);
  return new Hono()
    .use(defences)
    .post('/platform/control/reset', (c) => {
      platform = start(isBusy);
      return c.body(null, 204);
    })
    .all('/platform/*', sensibleSize, (c) => platform.fetch(c.req.raw, c.env));
}

function start(isBusy: boolean): Hono {
  // An empty parameter leaves an empty segment in the path ("/sites//notice"), which `:name` doesn't match.
  // Replace it by "null".
  const app = new Hono({ getPath: ({ url }) => new URL(url).pathname.replace(/\/(?=\/|$)/g, '/null') });
  const sessions = new Map<string, Account>();
  control(app, sessions);

  const states = new Map<Area, unknown>();
  const platform: Platform = {
    ...services(app, sessions),
    sessions,
    isBusy,
    app,
    use<T>(area: (platform: Platform) => T) {
      if (!states.has(area)) states.set(area, area(platform));
      return states.get(area) as T;
    },
  };
  for (const [path, exports] of Object.entries(areaFiles)) {
    const name = path.slice('./areas/'.length, -'.ts'.length);
    const area = exports[name];
    if (!area) throw new Error(`${path} must export its area as "${name}".`);
    platform.use(area);
  }

  app.notFound((c) => {
    const text = `The local platform has no ${c.req.method} ${new URL(c.req.url).pathname}`;
    console.warn(text);
    return c.text(text, 404);
  });
  return app;
}
