import { Hono } from 'hono';
import { control } from './control.ts';
import { defences, sensibleSize } from './defences.ts';
import type { Account } from './newAccount.ts';
import { services } from './services.ts';

/**
 * What an area builds on. An area is a function in a file of its own, called like the file: it makes its
 * seeds, declares its endpoints, and returns what other areas may use.
 */
export interface Platform extends ReturnType<typeof services> {
  /** Another area's state, typed: `const { siteOf } = use(sites)`. */
  use<T>(area: (platform: Platform) => T): T;
  /** Who is signed in, by token. */
  sessions: Map<string, Account>;
  /** Drivers go on ordering while the app is in use. Tests need a world that stands still. */
  isBusy: boolean;
  /** For addresses that answer with something else than the services' JSON: files, web pages. */
  app: Hono;
}

type Area = (platform: Platform) => unknown;
const areaFiles = import.meta.glob<Record<string, Area>>(['./areas/*.ts', '!./areas/*.test.ts'], {
  eager: true,
});

/** A whole freight platform with a state of its own. */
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
  // An empty value leaves an empty piece in a path ("/sites//notice"), which no `:name` would match.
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
