import { once } from 'node:events';
import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { compress } from 'hono/compress';
import { createPlatform } from './createPlatform.ts';

interface Options {
  /** 0 selects any free port. */
  port: number;
  /** Folder of the built app. */
  appFolder: string;
  /** See `Platform`. */
  isBusy?: boolean;
}

/** Serves the app and a mock backend at one address that only this machine can reach. */
export async function serve({ port, appFolder, isBusy }: Options) {
  const app = new Hono()
    .use(compress())
    .route('/', createPlatform({ isBusy }))
    .use(async (c, next) => {
      await next();
      // The names of the files in /code/ change with their content.
      const isCacheable = c.res.ok && c.req.path.startsWith('/code/');
      c.header('Cache-Control', isCacheable ? 'public, max-age=31536000, immutable' : 'no-cache');
    })
    .get('*', serveStatic({ root: appFolder }));

  const server = createAdaptorServer({ fetch: app.fetch });
  server.listen(port, '127.0.0.1');
  await once(server, 'listening').catch((error) => {
    if (error.code !== 'EADDRINUSE') throw error;
    throw new Error(`Port ${port} is taken. Set PORT to another one, or to 0 for any free port.`);
  });

  return {
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    async close() {
      server.close();
      // Otherwise responses that a test has delayed would keep the server running.
      if ('closeAllConnections' in server) server.closeAllConnections();
      await once(server, 'close');
    },
  };
}
