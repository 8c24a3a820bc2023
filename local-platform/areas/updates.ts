import { ReadableStream as NodeStream } from 'node:stream/web';
import { setTimeout as sleep } from 'node:timers/promises';
import type { HttpBindings } from '@hono/node-server';
import type { Platform } from '../createPlatform.ts';
import { generatedPackage } from '../generatedPackage.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';

/** A version that is available for installation. */
export interface Offer {
  versionNumber: string;
  versionIllustrate?: string;
  isForceUpdate?: 0 | 1;
  /** Size of the package in bytes. 8 MB by default. */
  size?: number;
  /** The correct checksum by default. */
  versionMd5?: string;
  /** If true, the server doesn't send the length of the package. */
  withoutLength?: boolean;
  /** The next range requests fail half-way. "cut" looks like a complete response, "broken" like a lost connection. */
  ranges?: ('cut' | 'broken')[];
  /** Delay in ms between pieces of 64 kB, to make the progress visible. */
  delayMs?: number;
}

/** A notice about a coming version. */
interface Announcement {
  versionNum: string;
  content: string;
  skipFlag?: boolean;
  url?: string;
}

/** New versions of the app. There are none at first; tests and demonstrations add them (see control.ts). */
export function updates({ api, user, app }: Platform) {
  let offer: (Offer & ReturnType<typeof generatedPackage> & { versionUrl: string }) | undefined;
  const announcements: object[] = [];

  app.post('/platform/control/offer-update', async (c) => {
    const newOffer: Offer = await c.req.json();
    const made = generatedPackage(newOffer.size ?? 8_000_000);
    const versionUrl = new URL('/platform/updates/package.apk', c.req.url).href;
    offer = { ...newOffer, ...made, versionUrl };
    return c.json({ md5: made.md5 });
  });
  app.post('/platform/control/announce-update', async (c) => {
    const newOffer: Announcement = await c.req.json();
    announcements.unshift({ id: newId(), executionFlag: true, ...newOffer });
    return c.body(null, 204);
  });

  api.withoutLogin.post('/app-manage/getLastVersion', () => {
    if (!offer) return null;
    const { versionNumber, versionUrl, versionMd5 = offer.md5, versionIllustrate, isForceUpdate = 0 } = offer;
    return { id: newId(), versionNumber, versionUrl, versionMd5, versionIllustrate, isForceUpdate };
  });
  api.post('/app-pre-update/page/condition/list', ({ body }) => page(announcements, body));
  user.post('/adapter/v3/operate-log', () => null);

  app.get('/platform/updates/package.apk', (c) => {
    if (!offer) return c.text('No version is offered.', 404);
    const { size, read, withoutLength, ranges, delayMs } = offer;
    const range = /^bytes=(\d+)-(\d+)$/.exec(c.req.header('range') ?? '');
    const from = Number(range?.[1] ?? 0);
    const to = Math.min(size, Number(range?.[2] ?? size) + 1);
    const fault = range && ranges?.shift();
    const half = from + Math.ceil((to - from) / 2);

    async function* body() {
      for (const piece of read(from, fault ? half : to)) {
        if (delayMs) await sleep(delayMs);
        yield piece;
      }
      if (fault === 'broken') (c.env as HttpBindings).incoming.socket.destroy();
    }
    c.header('Content-Type', 'application/vnd.android.package-archive');
    if (!withoutLength) c.header('Content-Length', String((fault === 'cut' ? half : to) - from));
    if (range) c.header('Content-Range', `bytes ${from}-${to - 1}/${size}`);
    return c.body(NodeStream.from(body()) as ReadableStream, range ? 206 : 200);
  });
}
