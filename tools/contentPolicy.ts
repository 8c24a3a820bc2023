import type { Plugin } from 'vite';
import type { Settings } from '../src/common/settings.ts';

/**
 * Writes the Content-Security-Policy into the built page: scripts of the app only. Packages and
 * pictures may lie on any https host. The dev server's page goes without, hot reload needs more.
 */
export function contentPolicy({ hosts }: Settings): Plugin {
  const origins = new Set(
    Object.values(hosts)
      .filter((host) => /^https?:/.test(host))
      .map((host) => new URL(host).origin),
  );
  const platform = ["'self'", ...origins].join(' ');
  const policy = [
    "default-src 'none'",
    // SQLite and checksums are WebAssembly.
    "script-src 'self' 'wasm-unsafe-eval'",
    "worker-src 'self'",
    // Texts from outside bring styles of their own; their frames inherit these rules.
    "style-src 'self' 'unsafe-inline'",
    "font-src 'self' data:",
    `img-src ${platform} https: data: blob:`,
    `connect-src ${platform} https:`,
    `frame-src ${platform} https:`,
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
    ],
  };
}
