import { absoluteUrl } from './absoluteUrl.ts';
import { onIos } from './platform.ts';
import type { PrivateFile } from './privateFile.ts';

/** All times in ms without anything moving. */
const connectTimeout = 15_000;
const readTimeout = 15_000;
/**
 * What the phone's HTTP client answers at once: whole or not at all, and as text, which takes several times as much.
 * A line that breaks again and again brings small pieces only; from there they grow.
 */
const smallestPiece = 16 * 1024;
const largestPiece = 512 * 1024;
let pieceSize = largestPiece;

const asBytes = { responseType: 'arraybuffer', connectTimeout, readTimeout } as const;
const bytesOf = (data: string) => Uint8Array.from(atob(data), (character) => character.charCodeAt(0));

/** How many bytes lie at this address; 0 when the server doesn't say. */
export async function readRemoteSize(url: string): Promise<number> {
  const { CapacitorHttp } = await import('@capacitor/core');
  const { status, headers } = await CapacitorHttp.request({
    method: 'HEAD',
    url,
    connectTimeout,
    readTimeout,
  });
  if (status !== 200 && status !== 206) throw unexpected(status);
  const name = Object.keys(headers).find((key) => key.toLowerCase() === 'content-length');
  return Number(name && headers[name]) || 0;
}

/** Bytes of a file on a server, from `start` up to, not with, `end`. */
interface RemotePart {
  url: string;
  start: number;
  end: number;
  /** How many of them have arrived so far. */
  onReceived(bytes: number): void;
  signal: AbortSignal;
}

/**
 * Writes a part of a remote file to the same place of a private one. Answers how many bytes stand there: fewer than
 * asked for when the connection broke, and then asking for the rest can help.
 */
export async function fetchRange(file: PrivateFile, part: RemotePart): Promise<number> {
  // Package hosts send no CORS headers, and the web view's own way through the phone (see sendHttp) skips the
  // start of ranges twice on Android: this is the phone's client itself.
  const { CapacitorHttp } = await import('@capacitor/core');
  const { url, start, end, onReceived, signal } = part;
  let at = start;
  while (at < end) {
    const length = Math.min(pieceSize, end - at);
    const headers = { range: `bytes=${at}-${at + length - 1}` };
    const response = await CapacitorHttp.get({ ...asBytes, url, headers }).catch(() => null);
    if (signal.aborted) break;
    if (response && response.status !== 206) throw unexpected(response.status);
    const bytes = bytesOf(response?.data ?? '');
    if (bytes.length !== length) {
      pieceSize = smallestPiece;
      break;
    }
    await file.write(at, bytes);
    at += length;
    pieceSize = Math.min(largestPiece, pieceSize + smallestPiece);
    onReceived(at - start);
  }
  return at - start;
}

/** Brings a whole file piece by piece, the next one when the caller has dealt with the last. */
export async function* readRemoteFile(url: string): AsyncGenerator<Uint8Array<ArrayBuffer>, void> {
  if (onIos) return yield await readWhole(url);
  const { status, body } = await fetchFile(url);
  if (status !== 200 || !body) throw unexpected(status);
  const reader = body.getReader();
  try {
    for (;;) {
      const { value } = await inTime(reader.read());
      if (!value) return;
      yield value;
    }
  } finally {
    // Whoever stops early, or has waited in vain, needs the rest no more.
    reader.cancel().catch(() => {});
  }
}

/**
 * On iPhones, the web view gets headers and body at once when all of it is there: only the phone's client itself knows
 * a slow server from a silent one.
 */
async function readWhole(url: string): Promise<Uint8Array<ArrayBuffer>> {
  const { CapacitorHttp } = await import('@capacitor/core');
  const { status, data } = await CapacitorHttp.get({ ...asBytes, url: absoluteUrl(url) });
  if (status !== 200) throw unexpected(status);
  return bytesOf(data);
}

/** Comes with the headers, or fails when they take too long. */
function fetchFile(url: string): Promise<Response> {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(silent()), connectTimeout);
  return fetch(url, { cache: 'no-store', signal: request.signal }).finally(() => clearTimeout(timer));
}

/** Fails when the next piece takes too long. */
function inTime<T>(piece: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>;
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(silent()), readTimeout);
  });
  return Promise.race([piece, silence]).finally(() => clearTimeout(timer));
}

const silent = () => new Error('The server stopped responding');
const unexpected = (status: number) => new Error(`The server responded with ${status}`);
