import { fileURLToPath } from 'node:url';
import prefresh from '@prefresh/vite';
import type { PluginOption } from 'vite';

const layer = (file: string) => fileURLToPath(new URL(file, import.meta.url));

/**
 * Preact does React's work with a tenth of its code: whoever imports React, packages too, gets it. With
 * `@vitejs/plugin-react` in place of this plugin the app runs with React itself. Unit tests do: there, Node.js loads
 * the packages, and knows no other names.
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
      // An open page keeps the controllers that it began with; new code would look for new ones.
      async hotUpdate({ type, file, modules, read }) {
        if (type !== 'update' || file.endsWith('.css')) return undefined;
        const hasClass = /^(export )?class /m.test(await read());
        if (modules.every(({ isSelfAccepting }) => isSelfAccepting && !hasClass)) return undefined;
        this.environment.hot.send({ type: 'full-reload' });
        return [];
      },
    },
  ];
