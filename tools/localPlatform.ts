import { getRequestListener } from '@hono/node-server';
import { type Plugin, runnerImport } from 'vite';

/** `npm run dev`: the platform's stand-in answers at the dev server's own address. */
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
