import type { Plugin } from 'vite';

/** Names the font of the first page in the document, so that it loads beside the scripts, not after them. */
export function preloadFonts(): Plugin {
  return {
    name: 'preload-fonts',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler: (_html, { bundle }) => {
        const file = Object.keys(bundle ?? {}).find((file) => /first-400-.*\.woff2$/.test(file));
        if (!file) throw new Error('There is no font "first-400" any more to be loaded ahead.');
        const attrs = { rel: 'preload', as: 'font', href: `/${file}`, crossorigin: '' };
        return [{ tag: 'link', attrs, injectTo: 'head' }];
      },
    },
  };
}
