import { setTimeout as sleep } from 'node:timers/promises';
import type { HttpBindings } from '@hono/node-server';
import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response';
import type { Context, Hono } from 'hono';
import type { StatusCode } from 'hono/utils/http-status';
import { BrokenContract } from './contract/checkRequest.ts';

/** Disturbs the next responses of an endpoint. A delay can be combined with the other options. */
export interface Trouble {
  /**
   * The path or its end, with `:name` for any value: "/api/login", "/site/api/sites/user/:id". "/" matches
   * everything.
   */
  path: string;
  /** All methods by default. */
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE';
  /** Number of responses. 1 by default. */
  times?: number | 'always';
  /** Delay of the response in ms. */
  delay?: number;
  /**
   * Closes the connection without a response. With `true`, the service doesn't process the request. With
   * `'answered'`, it has processed it. With `'early'`, it processes it afterwards, `delay` ms later.
   */
  drop?: true | 'answered' | 'early';
  status?: StatusCode;
  /** Replaces the endpoint's `code`, together with the other fields of the response. */
  code?: string | number;
  message?: string;
  data?: unknown;
  notJson?: boolean;
}

/**
 * Lets tests control and observe the mock backend:
 *
 *     POST   /platform/control/reset             restores the demo data, logs everybody out, ends all disturbances
 *     POST   /platform/control/trouble           disturbs the next responses, see Trouble
 *     DELETE /platform/control/trouble           ends all disturbances
 *     POST   /platform/control/expire-tokens     ends all logins
 *     GET    /platform/control/requests          returns the requests since the last reset, the newest last
 *     GET    /platform/control/broken-contracts  returns what was wrong with requests since the last reset
 *     POST   /platform/control/new-orders        creates orders, see NewOrders in areas/orders.ts
 *     POST   /platform/control/applications      decides about an application, see Review in areas/applications.ts
 *     POST   /platform/control/notices           sends a notice, see areas/notices.ts
 *     POST   /platform/control/offer-update      offers a new version of the app, see Offer in areas/updates.ts
 *     POST   /platform/control/announce-update   announces a coming version, see Announcement there
 *     POST   /platform/control/messages          sends a message from a driver, see areas/messaging.ts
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

  const brokenContracts: string[] = [];
  app.get('/platform/control/broken-contracts', (c) => c.json(brokenContracts));
  app.use(async (c, next) => {
    await next();
    const { error } = c;
    if (!(error instanceof BrokenContract)) return;
    console.warn(error.message);
    brokenContracts.push(error.message);
  });

  app.use(async (c, next) => {
    const { pathname, search } = new URL(c.req.url);
    const isUpload = c.req.header('content-type')?.startsWith('multipart/');
    const body = isUpload ? '' : await c.req.raw.clone().text();
    requests.push({ method: c.req.method, path: pathname + search, headers: c.req.header(), body });
    // Limits the memory, because a demonstration may run for days.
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

/** Sends one byte before closing the connection. Otherwise browsers would silently resend the request. */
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
