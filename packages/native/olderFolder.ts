/*
 * A replacement for the browser's private folder in older web views, limited to what the app needs. An open
 * file is kept in memory and stored when it is closed. A file that is opened again starts empty.
 */

/** Exists only in workers, and only workers write files. */
declare const FileReaderSync: new () => { readAsArrayBuffer(content: Blob): ArrayBuffer };

const openCache = () => caches.open('privateFiles');
const addressOf = (name: string) => `/${encodeURIComponent(name)}`;

async function getFile(name: string): Promise<File> {
  const stored = await (await openCache()).match(addressOf(name));
  if (!stored) throw new DOMException(name, 'NotFoundError');
  return new File([await stored.blob()], name);
}

function createSyncAccessHandle(name: string) {
  let content = new Blob();
  return {
    getSize: () => content.size,
    truncate(size: number) {
      // The new space consists of references to the same megabyte, so it needs no memory.
      const megabyte = new Blob([new Uint8Array(1 << 20)]);
      const missing = Math.max(Math.ceil((size - content.size) / megabyte.size), 0);
      content = new Blob([content, ...Array(missing).fill(megabyte)]).slice(0, size);
    },
    read(into: Uint8Array, { at }: { at: number }) {
      const part = content.slice(at, at + into.length);
      into.set(new Uint8Array(new FileReaderSync().readAsArrayBuffer(part)));
      return part.size;
    },
    write(bytes: Uint8Array<ArrayBuffer>, { at }: { at: number }) {
      content = new Blob([content.slice(0, at), bytes, content.slice(at + bytes.length)]);
      return bytes.length;
    },
    flush() {},
    close: async () => (await openCache()).put(addressOf(name), new Response(content)),
  };
}

export const folder = {
  getFileHandle: async (name: string) => ({
    getFile: () => getFile(name),
    createSyncAccessHandle: () => createSyncAccessHandle(name),
  }),
  removeEntry: async (name: string) => (await openCache()).delete(addressOf(name)),
  keys: () => [],
} as unknown as FileSystemDirectoryHandle;
