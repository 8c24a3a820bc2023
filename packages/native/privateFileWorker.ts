import { createMD5 } from 'hash-wasm';
import { openFolder } from './privateFolder.ts';

/** File access that exists only in workers. In old browsers, some of these methods return promises. */
interface Handle {
  getSize(): number | Promise<number>;
  truncate(size: number): void | Promise<void>;
  read(bytes: Uint8Array, options: { at: number }): number;
  write(bytes: Uint8Array, options: { at: number }): number;
  flush(): void | Promise<void>;
  close(): void | Promise<void>;
}

const handles = new Map<string, Handle>();

function handle(name: string): Handle {
  const found = handles.get(name);
  if (!found) throw new Error(`${name} is closed`);
  return found;
}

const operations = {
  /** Throws if the file is already open, also in another tab. */
  async open(name: string) {
    const folder = await openFolder();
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
    if (written !== bytes.length) throw new Error(`${written} of ${bytes.length} bytes were written`);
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

export interface WorkerRequest {
  id: number;
  operation: keyof Operations;
  values: unknown[];
}
export interface WorkerResponse {
  id: number;
  value?: unknown;
  error?: string;
  /** Whether the operation failed because the storage is full. */
  isFull?: boolean;
}

self.onmessage = async ({ data: { id, operation, values } }: MessageEvent<WorkerRequest>) => {
  const response: WorkerResponse = { id };
  try {
    response.value = await (operations[operation] as (...values: unknown[]) => unknown)(...values);
  } catch (error) {
    response.error = String(error);
    // Writing to an open file only fails if the storage is full, and not every browser says so.
    response.isFull = operation === 'write' || (error as Error).name === 'QuotaExceededError';
  }
  postMessage(response);
};
