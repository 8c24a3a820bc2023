import { createHash } from 'node:crypto';
import type { Plugin } from 'vite';
import type { Settings } from '../src/common/settings.ts';

/**
 * Empties the page if another site shows it in a frame. Servers should also send frame-ancestors in a header.
 * This covers hosts where no headers can be set.
 */
const refuseFrames = 'if (top !== self) document.documentElement.remove()';

/**
 * Adds a Content-Security-Policy to the built page. Only the app's own scripts may run. Files and pictures
 * can come from any https host. The dev server has no such policy, because hot reload wouldn't work.
 */
export function contentPolicy({ hosts, mapTiles }: Settings): Plugin {
  const origins = new Set(
    [...Object.values(hosts), mapTiles]
      .filter((host) => /^https?:/.test(host))
      .map((host) => new URL(host).origin),
  );
  const platform = ["'self'", ...origins].join(' ');
  // In browsers, 'self' includes WebSockets, but "https:" doesn't.
  const messaging = /^http/.test(hosts.im) ? ` ${new URL(hosts.im).origin.replace('http', 'ws')}` : '';
  const policy = [
    // There is no frame-src and no default-src. Both would block links from framed pages to other apps, such
    // as the phone or Alipay. The sandbox attribute keeps framed pages away from the app's data.
    "object-src 'none'",
    "manifest-src 'none'",
    // SQLite and checksums use WebAssembly.
    `script-src 'self' 'wasm-unsafe-eval' 'sha256-${createHash('sha256').update(refuseFrames).digest('base64')}'`,
    "worker-src 'self'",
    // Texts from the backend contain inline styles. The frames that show them inherit this policy.
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self' data:",
    `img-src ${platform} https: data: blob:`,
    // Voice and video messages are stored on the same hosts as pictures.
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
