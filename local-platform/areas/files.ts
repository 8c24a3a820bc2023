import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';

/** Pictures and documents; the other areas' records name them by id. */
export function files({ app }: Platform) {
  const stored = new Map<string, Blob>();

  app.get('/platform/api/file/downloadFileById', (c) => {
    const file = stored.get(c.req.query('fileId') ?? '');
    if (!file) return c.text('There is no such file.', 404);
    return new Response(file, { headers: { 'Content-Type': file.type } });
  });

  return {
    /** Keeps a file and gives its id. */
    addFile(file: Blob) {
      const id = newId();
      stored.set(id, file);
      return id;
    },
  };
}
