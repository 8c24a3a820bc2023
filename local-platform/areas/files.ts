import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { Refusal } from '../Refusal.ts';

/** Pictures and documents; the other areas' records name them by id. */
export function files({ app, api }: Platform) {
  const stored = new Map<string, Blob>();

  /** Keeps a file and gives its id. */
  function addFile(file: Blob) {
    const id = newId();
    stored.set(id, file);
    return id;
  }

  api.post('/file/uploadFile', '0', ({ body }) => {
    if (!(body.file instanceof Blob) || body.file.size === 0) throw new Refusal('请选择文件');
    return addFile(body.file);
  });

  app.get('/platform/api/file/downloadFileById', (c) => {
    const file = stored.get(c.req.query('fileId') ?? '');
    if (!file) return c.text('There is no such file.', 404);
    return new Response(file, { headers: { 'Content-Type': file.type } });
  });

  return { addFile };
}
