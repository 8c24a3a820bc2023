import type { Plugin } from 'vite';

/** Adds a preload link for the first page's font, so that it loads in parallel with the scripts. */
export function preloadFonts(): Plugin {
  return {
    name: 'preload-fonts',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler: (_html, { bundle }) => {
        const file = Object.keys(bundle ?? {}).find((file) => /first-400-.*\.woff2$/.test(file));
        if (!file)
          throw new Error(
            'The build contains no font "first-400-….woff2". Update the name in tools/preloadFonts.ts.',
          );
        const attrs = { rel: 'preload', as: 'font', href: `/${file}`, crossorigin: '' };
        return [{ tag: 'link', attrs, injectTo: 'head' }];
      },
    },
  };
}
