import type { Plugin } from 'vite';

/** Names the fonts of the first pages in the document, so that they load beside the scripts, not after them. */
export function preloadFonts(): Plugin {
  return {
    name: 'preload-fonts',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler: (_html, { bundle }) =>
        Object.keys(bundle ?? {})
          .filter((file) => /Noto_Sans_SC-.*\.woff2$/.test(file))
          .map((file) => ({
            tag: 'link',
            attrs: { rel: 'preload', as: 'font', href: `/${file}`, crossorigin: '' },
            injectTo: 'head',
          })),
    },
  };
}
