import { fileURLToPath } from 'node:url';
import prefresh from '@prefresh/vite';
import type { PluginOption } from 'vite';

const layer = (file: string) => fileURLToPath(new URL(file, import.meta.url));

/**
 * Replaces React with Preact, which is ten times smaller, also in packages. To run the app with React, use
 * `@vitejs/plugin-react` instead. Unit tests use React, because Node.js loads the packages there and ignores
 * these aliases.
 */
export const preact = (): PluginOption =>
  !process.env.VITEST && [
    {
      name: 'preact',
      config: () => ({
        resolve: {
          alias: {
            'react/jsx-runtime': layer('jsx.ts'),
            'react/jsx-dev-runtime': layer('jsx.ts'),
            react: 'preact/compat',
            'react-dom/client': layer('root.ts'),
            'react-dom': 'preact/compat',
          },
        },
        oxc: { jsx: { runtime: 'automatic', importSource: 'react' } },
      }),
    },
    prefresh() as PluginOption,
    {
      name: 'reload-controllers',
      // Open pages keep their controller objects, which don't fit changed classes. So reload the whole page.
      async hotUpdate({ type, file, modules, read }) {
        if (type !== 'update' || file.endsWith('.css')) return undefined;
        const hasClass = /^(export )?class /m.test(await read());
        if (modules.every(({ isSelfAccepting }) => isSelfAccepting && !hasClass)) return undefined;
        this.environment.hot.send({ type: 'full-reload' });
        return [];
      },
    },
  ];
