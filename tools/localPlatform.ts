import { getRequestListener } from '@hono/node-server';
import { type Plugin, runnerImport } from 'vite';

/** Adds the mock backend to the dev server (`npm run dev`), at the same origin. */
export function localPlatform(): Plugin {
  return {
    name: 'local-platform',
    apply: 'serve',
    config: () => ({ server: { headers: { 'Content-Security-Policy': "frame-ancestors 'self'" } } }),
    async configureServer(server) {
      if (process.env.VITEST) return;
      const { module } = await runnerImport<typeof import('../local-platform/createPlatform.ts')>(
        '/local-platform/createPlatform.ts',
      );
      const listener = getRequestListener(module.createPlatform({ isBusy: true }).fetch);
      server.middlewares.use((request, response, next) => {
        if (request.url?.startsWith('/platform/')) void listener(request, response);
        else next();
      });
    },
  };
}
