import type { Operations, WorkerRequest, WorkerResponse } from './privateFileWorker.ts';
import { openFolder } from './privateFolder.ts';
import { StorageFull } from './StorageFull.ts';

/**
 * A file in the app's own storage, read and written at any place. It can be larger than the memory, and it
 * is open once at a time. Without room, writing fails with `StorageFull`.
 */
export interface PrivateFile {
  size(): Promise<number>;
  resize(size: number): Promise<void>;
  read(at: number, length: number): Promise<Uint8Array<ArrayBuffer>>;
  /** Takes the bytes away from the caller instead of copying them. */
  write(at: number, bytes: Uint8Array<ArrayBuffer>): Promise<void>;
  flush(): Promise<void>;
  md5(): Promise<string>;
}

/** Opens the file, or a new one of that name, for as long as the work takes. */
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

/** Bytes: so much of a file is in the memory at once. */
const pieceSize = 4 << 20;

/** Puts a copy of these bytes into the file. */
export const writePrivateFile = (name: string, content: Blob): Promise<void> =>
  withPrivateFile(name, async (file) => {
    await file.resize(0);
    for (let at = 0; at < content.size; at += pieceSize) {
      const piece = await content.slice(at, at + pieceSize).arrayBuffer();
      await file.write(at, new Uint8Array(piece));
    }
    await file.flush();
  });

/** The file as the browser shows it to forms and links; its bytes stay on the disk. */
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

/** Browsers let only workers write into files. */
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
      if (error) reject(isFull ? new StorageFull() : new Error(error));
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
  // Its script got lost: without this, the callers would wait for ever.
  started.onerror = () => {
    worker = undefined;
    for (const [id, respond] of pending) respond({ id, error: 'No access to files' });
    pending.clear();
  };
  return started;
}
