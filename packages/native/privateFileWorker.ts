import { createMD5 } from 'hash-wasm';

/** A part of the browser's file access that exists in workers only. Old browsers answer some of it later. */
interface Handle {
  getSize(): number | Promise<number>;
  truncate(size: number): void | Promise<void>;
  read(bytes: Uint8Array, options: { at: number }): number;
  write(bytes: Uint8Array, options: { at: number }): number;
  flush(): void | Promise<void>;
  close(): void | Promise<void>;
}

/** ms without a byte after which a connection counts as broken. */
const silenceTimeout = 15_000;
/** So many bytes are worth telling the caller. */
const progressStep = 204_800;

const handles = new Map<string, Handle>();

function handle(name: string): Handle {
  const found = handles.get(name);
  if (!found) throw new Error(`${name} is closed`);
  return found;
}

const operations = {
  /** Fails while the file is open elsewhere, in another tab too. */
  async open(name: string) {
    const folder = await navigator.storage.getDirectory();
    const file = await folder.getFileHandle(name, { create: true });
    const { createSyncAccessHandle } = file as unknown as { createSyncAccessHandle(): Promise<Handle> };
    handles.set(name, await createSyncAccessHandle.call(file));
  },
  size: (name: string) => handle(name).getSize(),
  resize: (name: string, size: number) => handle(name).truncate(size),
  read(name: string, at: number, length: number) {
    const bytes = new Uint8Array(length);
    return bytes.slice(0, handle(name).read(bytes, { at }));
  },
  write(name: string, at: number, bytes: Uint8Array) {
    const written = handle(name).write(bytes, { at });
    if (written !== bytes.length) throw new Error('The storage is full');
  },
  /** See PrivateFile. The caller's port is told the progress; whatever comes from it ends the transfer. */
  async fetchRange(name: string, url: string, start: number, end: number, caller: MessagePort) {
    const request = new AbortController();
    const stop = () => request.abort();
    caller.onmessage = stop;
    /** What comes next; undefined when the connection breaks or stays silent. */
    const next = async <T>(coming: Promise<T>) => {
      const timer = setTimeout(stop, silenceTimeout);
      return coming.catch(() => undefined).finally(() => clearTimeout(timer));
    };
    const headers = { range: `bytes=${start}-${end - 1}` };
    const answer = await next(fetch(url, { headers, cache: 'no-store', signal: request.signal }));
    if (!answer?.body) return 0;
    if (answer.status !== 206) {
      stop();
      throw new Error(`The server answers a range with ${answer.status}`);
    }

    const nextPiece = piecesOf(answer.body);
    let at = start;
    let told = start;
    for (;;) {
      const piece = await next(nextPiece());
      if (!piece || at + piece.length > end) break;
      operations.write(name, at, piece);
      at += piece.length;
      if (at - told < progressStep) continue;
      told = at;
      caller.postMessage(at - start);
    }
    stop();
    return at - start;
  },
  flush: (name: string) => handle(name).flush(),
  async md5(name: string) {
    const hash = await createMD5();
    const piece = new Uint8Array(1 << 20);
    for (let at = 0, length = 1; length > 0; at += length) {
      length = handle(name).read(piece, { at });
      hash.update(piece.subarray(0, length));
    }
    return hash.digest();
  },
  async close(name: string) {
    await handle(name).close();
    handles.delete(name);
  },
};
export type Operations = typeof operations;

/**
 * Answers the next piece at each call. New browsers fill the same memory again and again; otherwise the pieces
 * of a large file pile up to many times their need before the browser clears them away.
 */
function piecesOf(body: ReadableStream<Uint8Array<ArrayBuffer>>): () => Promise<Uint8Array | undefined> {
  try {
    const reader = body.getReader({ mode: 'byob' });
    let memory = new ArrayBuffer(65_536);
    return async () => {
      const { value, done } = await reader.read(new Uint8Array(memory));
      if (done) return;
      memory = value.buffer;
      return value;
    };
  } catch {
    const reader = body.getReader();
    return async () => (await reader.read()).value;
  }
}

export interface Question {
  id: number;
  operation: keyof Operations;
  values: unknown[];
}
export interface Answer {
  id: number;
  value?: unknown;
  error?: string;
}

self.onmessage = async ({ data: { id, operation, values } }: MessageEvent<Question>) => {
  const answer: Answer = { id };
  try {
    answer.value = await (operations[operation] as (...values: unknown[]) => unknown)(...values);
  } catch (error) {
    answer.error = String(error);
  }
  postMessage(answer);
};
