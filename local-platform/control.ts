import { setTimeout as sleep } from 'node:timers/promises';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, Hono } from 'hono';
import type { StatusCode } from 'hono/utils/http-status';

/** What a test orders for the next answers of a path; a late answer can also be any of the others. */
export interface Trouble {
  /** The address or its end, `:name` for any value: "/api/login", "/site/api/sites/user/:id"; "/" for all. */
  path: string;
  /** Only this one; any when left out. */
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  /** How many answers; 1 when left out. */
  times?: number | 'always';
  /** The service is late by so many milliseconds. */
  delay?: number;
  /**
   * The connection is closed without an answer. `true`: the service never hears of the request. `'answered'`: it
   * has done its work. `'early'`: it does its work after that, `delay` later.
   */
  drop?: true | 'answered' | 'early';
  status?: StatusCode;
  /** Any other `code` than the endpoint would give, with the texts and data that belong to it. */
  code?: string | number;
  message?: string;
  data?: unknown;
  notJson?: boolean;
}

/**
 * Lets tests disturb and watch the platform:
 *
 *     POST   /platform/control/reset             back to the seeds, nobody signed in, no trouble
 *     POST   /platform/control/trouble           disturbs the next answers, see Trouble
 *     DELETE /platform/control/trouble           all goes well again
 *     POST   /platform/control/expire-tokens     everybody has to sign in again
 *     GET    /platform/control/requests          what arrived since the last reset, newest last
 *     POST   /platform/control/new-orders        drivers order now, see NewOrders in areas/orders.ts
 *     POST   /platform/control/applications      decides on an application for a site, see Review in areas/applications.ts
 *     POST   /platform/control/notices           the platform tells somebody something, see areas/notices.ts
 *     POST   /platform/control/offer-update      a new version of the app, see Offer in areas/updates.ts
 *     POST   /platform/control/announce-update   a notice of a coming one, see Announcement there
 *     POST   /platform/control/messages          a driver writes, see areas/messaging.ts
 */
export function control(app: Hono, sessions: Map<string, unknown>): void {
  const troubles: Trouble[] = [];
  const requests: { method: string; path: string; headers: Record<string, string>; body: string }[] = [];

  app.post('/platform/control/trouble', async (c) => {
    const trouble: Trouble = await c.req.json();
    if (typeof trouble?.path !== 'string') return c.text('A trouble needs the path of its answers.', 400);
    troubles.push(trouble);
    return c.body(null, 204);
  });
  app.delete('/platform/control/trouble', (c) => {
    troubles.length = 0;
    return c.body(null, 204);
  });
  app.post('/platform/control/expire-tokens', (c) => {
    sessions.clear();
    return c.body(null, 204);
  });
  app.get('/platform/control/requests', (c) => c.json(requests));

  app.use(async (c, next) => {
    const { pathname, search } = new URL(c.req.url);
    const isUpload = c.req.header('content-type')?.startsWith('multipart/');
    const body = isUpload ? '' : await c.req.raw.clone().text();
    requests.push({ method: c.req.method, path: pathname + search, headers: c.req.header(), body });
    // A demonstration may run for days.
    if (requests.length > 200) requests.shift();

    const trouble = troubles.find(
      ({ path, method = c.req.method, times = 1 }) =>
        times && method === c.req.method && isEndOf(c.req.path, path),
    );
    if (!trouble) return next();
    const { times = 1, delay, drop } = trouble;
    if (times !== 'always') trouble.times = times - 1;
    if (drop === 'early') hangUp(c);
    await sleep(delay);
    if (!drop) return troubledResponse(c, trouble) ?? next();
    if (drop !== true) await next();
    if (drop !== 'early') hangUp(c);
    c.res = undefined;
    c.res = RESPONSE_ALREADY_SENT;
  });
}

/** Without any byte, browsers would quietly send the request again and reach the next answer. */
const hangUp = ({ env }: Context) => (env as HttpBindings).incoming.socket.end('?');

function troubledResponse(c: Context, { status, code, message, data = null, notJson }: Trouble) {
  if (status) return c.body(null, status);
  if (code !== undefined) return c.json({ code, data, message, msg: message });
  if (notJson) return c.html('<h1>Bad Gateway</h1>');
}

function isEndOf(address: string, path: string) {
  const pieces = path.split('/').filter(Boolean);
  const end = address.split('/').slice(-pieces.length);
  return pieces.every((piece, index) => piece === end[index] || piece.startsWith(':'));
}
