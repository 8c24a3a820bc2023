/*
 * As much of a folder for private files as the app needs. What is open lies in memory and is stored when it closes;
 * opened again, it begins anew.
 */

/** Only workers have it, and only they open files to write. */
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
      // What is still to come is the same megabyte again and again: it takes no room.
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
