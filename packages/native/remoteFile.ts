import { onPhone } from './platform.ts';
import type { PrivateFile, RemotePart } from './privateFile.ts';

/** All times in ms. */
const connectTimeout = 15_000;
const readTimeout = 15_000;
/** What the phone's HTTP client answers at once; it comes as text, which takes several times as much. */
const pieceSize = 512 * 1024;

/** How many bytes lie at this address; 0 when the server doesn't say. */
export async function readRemoteSize(url: string): Promise<number> {
  const { status, length } = onPhone ? await askPhone(url) : await askBrowser(url);
  if (status !== 200 && status !== 206) throw unexpected(status);
  return Number(length) || 0;
}

async function askBrowser(url: string) {
  const { status, headers } = await ask(url, 'HEAD');
  return { status, length: headers.get('content-length') };
}

async function askPhone(url: string) {
  const { CapacitorHttp } = await import('@capacitor/core');
  const { status, headers } = await CapacitorHttp.request({
    method: 'HEAD',
    url,
    connectTimeout,
    readTimeout,
  });
  const name = Object.keys(headers).find((key) => key.toLowerCase() === 'content-length');
  return { status, length: name && headers[name] };
}

/**
 * Writes a part of a remote file to the same place of a private one. Answers false when the connection broke
 * or brought another number of bytes: then asking again can help.
 */
export async function fetchRange(file: PrivateFile, part: RemotePart): Promise<boolean> {
  if (!onPhone) return file.fetchRange(part);
  // Package hosts send no CORS headers, and the web view's own way through the phone (see sendHttp) skips the
  // start of ranges twice on Android: this is the phone's client itself.
  const { CapacitorHttp } = await import('@capacitor/core');
  const { url, start, end, onReceived, signal } = part;
  for (let at = start; at < end; at += pieceSize) {
    const length = Math.min(pieceSize, end - at);
    const headers = { range: `bytes=${at}-${at + length - 1}` };
    const call = { url, headers, responseType: 'arraybuffer', connectTimeout, readTimeout } as const;
    const answer = await CapacitorHttp.get(call).catch(() => null);
    if (!answer || signal.aborted) return false;
    if (answer.status !== 206) throw unexpected(answer.status);
    const bytes = Uint8Array.from(atob(answer.data), (character) => character.charCodeAt(0));
    if (bytes.length !== length) return false;
    await file.write(at, bytes);
    onReceived(at + length - start);
  }
  return true;
}

/** Brings a whole file piece by piece, the next one when the caller has dealt with the last. */
export async function* readRemoteFile(url: string): AsyncGenerator<Uint8Array<ArrayBuffer>, void> {
  const { status, body } = await ask(url);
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

/** Comes with the headers, or fails when they take too long. */
function ask(url: string, method = 'GET'): Promise<Response> {
  const request = new AbortController();
  const timer = setTimeout(() => request.abort(silent()), connectTimeout);
  return fetch(url, { method, cache: 'no-store', signal: request.signal }).finally(() => clearTimeout(timer));
}

/** Fails when the next piece takes too long. */
function inTime<T>(piece: Promise<T>): Promise<T> {
  let timer: ReturnType<typeof setTimeout>;
  const silence = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(silent()), readTimeout);
  });
  return Promise.race([piece, silence]).finally(() => clearTimeout(timer));
}

const silent = () => new Error('The server has fallen silent');
const unexpected = (status: number) => new Error(`The server answers with ${status}`);
