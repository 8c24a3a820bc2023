import type { Plugin } from 'vite';
import type { Settings } from '../src/common/settings.ts';

/**
 * Writes the Content-Security-Policy into the built page: scripts and styles of the app only, requests
 * and pictures only from the platform's hosts. The dev server's page goes without, hot reload needs more.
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
    "script-src 'self'",
    "style-src 'self'",
    "font-src 'self' data:",
    `img-src ${platform} data: blob:`,
    `connect-src ${platform}`,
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
