import type { Operations, WorkerRequest, WorkerResponse } from './privateFileWorker.ts';
import { openFolder } from './privateFolder.ts';
import { StorageError } from './StorageError.ts';

/**
 * A file in the app's private storage with random access. It can be larger than the memory. It can only be
 * opened once at a time. Writing throws `StorageError` if there is no space.
 */
export interface PrivateFile {
  size(): Promise<number>;
  resize(size: number): Promise<void>;
  read(at: number, length: number): Promise<Uint8Array<ArrayBuffer>>;
  /** Transfers the bytes instead of copying them, so the caller can't use them afterwards. */
  write(at: number, bytes: Uint8Array<ArrayBuffer>): Promise<void>;
  flush(): Promise<void>;
  md5(): Promise<string>;
}

/** Opens or creates the file, and closes it when `work` has finished. */
export async function withPrivateFile<T>(name: string, work: (file: PrivateFile) => Promise<T>): Promise<T> {
  await callWorker('open', [name]);
  const file: PrivateFile = {
    size: () => callWorker('size', [name]),
    resize: (size) => callWorker('resize', [name, size]),
    read: (at, length) => callWorker('read', [name, at, length]),
    write: (at, bytes) => callWorker('write', [name, at, bytes], [bytes.buffer]),
    flush: () => callWorker('flush', [name]),
    md5: () => callWorker('md5', [name]),
  };
  return work(file).finally(() => callWorker('close', [name]));
}

/** Number of bytes that are copied at once. */
const pieceSize = 4 << 20;

/** Replaces the file's content by a copy of this data. */
export const writePrivateFile = (name: string, content: Blob): Promise<void> =>
  withPrivateFile(name, async (file) => {
    await file.resize(0);
    for (let at = 0; at < content.size; at += pieceSize) {
      const piece = await content.slice(at, at + pieceSize).arrayBuffer();
      await file.write(at, new Uint8Array(piece));
    }
    await file.flush();
  });

/** Returns the file for use in forms and links. Its content isn't loaded into memory. */
export async function readPrivateFile(name: string): Promise<File> {
  const folder = await openFolder();
  return (await folder.getFileHandle(name)).getFile();
}

export async function listPrivateFiles(): Promise<File[]> {
  const folder = await openFolder();
  const files: File[] = [];
  for await (const name of folder.keys()) files.push(await readPrivateFile(name));
  return files;
}

export async function deletePrivateFile(name: string): Promise<void> {
  const folder = await openFolder();
  await folder.removeEntry(name).catch((error) => {
    if (error.name !== 'NotFoundError') throw error;
  });
}

let worker: Worker | undefined;
let nextId = 0;
const pending = new Map<number, (response: WorkerResponse) => void>();

/** Runs an operation in the worker, because browsers allow only workers to write files. */
function callWorker<Name extends keyof Operations>(
  operation: Name,
  values: Parameters<Operations[Name]>,
  transferred: Transferable[] = [],
): Promise<Awaited<ReturnType<Operations[Name]>>> {
  worker ??= startWorker();
  const request: WorkerRequest = { id: nextId++, operation, values };
  worker.postMessage(request, transferred);
  return new Promise((resolve, reject) => {
    pending.set(request.id, ({ value, error, isFull }) => {
      if (error) reject(isFull ? new StorageError() : new Error(error));
      else resolve(value as Awaited<ReturnType<Operations[Name]>>);
    });
  });
}

function startWorker(): Worker {
  const started = new Worker(new URL('./privateFileWorker.ts', import.meta.url), { type: 'module' });
  started.onmessage = ({ data }: MessageEvent<WorkerResponse>) => {
    pending.get(data.id)?.(data);
    pending.delete(data.id);
  };
  // The worker's script failed to load. Without this, the callers would wait forever.
  started.onerror = () => {
    worker = undefined;
    for (const [id, respond] of pending) respond({ id, error: 'No access to files' });
    pending.clear();
  };
  return started;
}
