import { absoluteUrl } from './absoluteUrl.ts';
import { onIos } from './platform.ts';
import type { PrivateFile } from './privateFile.ts';

/** Timeouts in ms. They apply only while no data is transferred. */
const connectTimeout = 15_000;
const readTimeout = 15_000;
/**
 * Size in bytes of the pieces in which a file is loaded. The phone's HTTP client returns a piece completely
 * or not at all, and as text, which needs several times the memory. After a broken connection, the pieces
 * start small and grow again.
 */
const smallestPiece = 16 * 1024;
const largestPiece = 512 * 1024;
let pieceSize = largestPiece;

const asBytes = { responseType: 'arraybuffer', connectTimeout, readTimeout } as const;
const bytesOf = (data: string) => Uint8Array.from(atob(data), (character) => character.charCodeAt(0));

/** Returns the size of the file at this URL in bytes, or 0 if the server doesn't send it. */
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

/** A part of a file on a server, in bytes, from `start` up to but not including `end`. */
interface RemotePart {
  url: string;
  start: number;
  end: number;
  /** Called with the number of bytes loaded so far. */
  onReceived(bytes: number): void;
  signal: AbortSignal;
}

/**
 * Loads a part of a remote file and writes it to the same position of a private file. Returns the number of
 * bytes written. If there are fewer than requested, the connection broke, and the caller can request the
 * rest.
 */
export async function fetchRange(file: PrivateFile, part: RemotePart): Promise<number> {
  // Calls the phone's HTTP client directly. `fetch` doesn't work because package hosts send no CORS headers,
  // and Capacitor's replacement of it skips the start of a range twice on Android.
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

/** Loads a whole file in pieces. The next piece is loaded when the caller has processed the previous one. */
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
    // If the caller stops early or a timeout occurs, the rest isn't needed.
    reader.cancel().catch(() => {});
  }
}

/**
 * On iPhones, the web view returns headers and body together when the response is complete. Only the phone's
 * HTTP client can distinguish a slow server from one that doesn't respond.
 */
async function readWhole(url: string): Promise<Uint8Array<ArrayBuffer>> {
  const { CapacitorHttp } = await import('@capacitor/core');
  const { status, data } = await CapacitorHttp.get({ ...asBytes, url: absoluteUrl(url) });
  if (status !== 200) throw unexpected(status);
  return bytesOf(data);
}

/** Resolves when the headers have arrived, and throws if that takes too long. */
function fetchFile(url: string): Promise<Response> {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(silent()), connectTimeout);
  return fetch(url, { cache: 'no-store', signal: request.signal }).finally(() => clearTimeout(timer));
}

/** Throws if the next piece takes too long. */
function inTime<T>(piece: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>;
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(silent()), readTimeout);
  });
  return Promise.race([piece, silence]).finally(() => clearTimeout(timer));
}

const silent = () => new Error('The server stopped responding');
const unexpected = (status: number) => new Error(`The server responded with ${status}`);
