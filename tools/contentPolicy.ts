import { createHash } from 'node:crypto';
import type { Plugin } from 'vite';
import type { Settings } from '../src/common/settings.ts';

/**
 * Framed by another site, the page takes itself away before its scripts are read. Servers say the same by a header
 * (frame-ancestors), but where the app is only files, nobody sends one.
 */
const refuseFrames = 'if (top !== self) document.documentElement.remove()';

/**
 * Writes the Content-Security-Policy into the built page: scripts of the app only. Packages and
 * pictures may lie on any https host. The dev server's page goes without, hot reload needs more.
 */
export function contentPolicy({ hosts, mapTiles }: Settings): Plugin {
  const origins = new Set(
    [...Object.values(hosts), mapTiles]
      .filter((host) => /^https?:/.test(host))
      .map((host) => new URL(host).origin),
  );
  const platform = ["'self'", ...origins].join(' ');
  // Browsers let 'self' stand for live connections too, but not "https:".
  const messaging = /^http/.test(hosts.im) ? ` ${new URL(hosts.im).origin.replace('http', 'ws')}` : '';
  const policy = [
    // Frames have no rule, and so there is no default: none can allow "any app", and a web page whose link leads to the
    // dialler or to Alipay would end as a blocked one. Their sandbox keeps them from the app.
    "object-src 'none'",
    "manifest-src 'none'",
    // SQLite and checksums are WebAssembly.
    `script-src 'self' 'wasm-unsafe-eval' 'sha256-${createHash('sha256').update(refuseFrames).digest('base64')}'`,
    "worker-src 'self'",
    // Texts from outside bring styles of their own; their frames inherit these rules.
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self' data:",
    `img-src ${platform} https: data: blob:`,
    // Voice and video messages lie with the pictures.
    `media-src ${platform} https: blob:`,
    `connect-src ${platform} https:${messaging}`,
    "base-uri 'none'",
    "form-action 'none'",
  ].join('; ');
  return {
    name: 'content-policy',
    apply: 'build',
    transformIndexHtml: () => [
      {
        tag: 'meta',
        attrs: { 'http-equiv': 'Content-Security-Policy', content: policy },
        injectTo: 'head-prepend',
      },
      { tag: 'script', children: refuseFrames, injectTo: 'head-prepend' },
    ],
  };
}
