import type { Plugin } from 'vite';

/** Names the font of the first page in the document, so that it loads beside the scripts, not after them. */
export function preloadFonts(): Plugin {
  return {
    name: 'preload-fonts',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler: (_html, { bundle }) =>
        Object.keys(bundle ?? {})
          .filter((file) => /first-400-.*\.woff2$/.test(file))
          .map((file) => ({
            tag: 'link',
            attrs: { rel: 'preload', as: 'font', href: `/${file}`, crossorigin: '' },
            injectTo: 'head',
          })),
    },
  };
}
