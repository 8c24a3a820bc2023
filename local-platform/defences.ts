import type { MiddlewareHandler } from 'hono';
import { bodyLimit } from 'hono/body-limit';

/**
 * The platform answers to this machine only. A web page that gives its own name this machine's address would pass
 * for the app, and one that frames the app could have its user tap what they don't see.
 */
export const defences: MiddlewareHandler = async (c, next) => {
  if (!['127.0.0.1', 'localhost'].includes(new URL(c.req.url).hostname)) {
    return c.text('This is not my name.', 421);
  }
  await next();
  c.header('Content-Security-Policy', "frame-ancestors 'self'", { append: true });
};

const MiB = 1024 ** 2;
const limit = (maxSize: number) =>
  bodyLimit({ maxSize, onError: (c) => c.text('That is more than anybody needs to send.', 413) });
const ofText = limit(MiB);
/** People send each other files of up to 100 MiB; the form around them takes a little more. */
const ofFiles = limit(101 * MiB);

export const sensibleSize: MiddlewareHandler = (c, next) =>
  (c.req.header('content-type')?.startsWith('multipart/') ? ofFiles : ofText)(c, next);
