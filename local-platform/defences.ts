import type { MiddlewareHandler } from 'hono';
import { bodyLimit } from 'hono/body-limit';

/**
 * Protects the mock backend against web pages in the developer's browser. The host name is checked because a
 * page could point its own domain to this machine (DNS rebinding). Framing is forbidden because a page could
 * trick users into tapping invisible buttons.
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
/** Files of up to 100 MiB are allowed. The form around them needs a little more. */
const ofFiles = limit(101 * MiB);

export const sensibleSize: MiddlewareHandler = (c, next) =>
  (c.req.header('content-type')?.startsWith('multipart/') ? ofFiles : ofText)(c, next);
