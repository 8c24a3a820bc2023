import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';

const harmless = "default-src 'none'; img-src data:; style-src 'unsafe-inline'; sandbox";

/** Uploaded pictures and documents. Records of other areas contain their ids. */
export function files({ app, api }: Platform) {
  const stored = new Map<string, Blob>();

  /** Stores a file and returns its id. */
  function addFile(file: Blob) {
    const id = newId();
    stored.set(id, file);
    return id;
  }

  const pictures = new Map<string, string>();

  /** Stores a picture and returns its id. The same picture always gets the same id. */
  function addPicture(svg: string) {
    const id = pictures.get(svg) ?? addFile(new Blob([svg], { type: 'image/svg+xml' }));
    pictures.set(svg, id);
    return id;
  }

  api.post('/file/uploadFile', ({ body }) => {
    if (!(body.file instanceof Blob) || body.file.size === 0) throw new ApiError('请选择文件');
    return addFile(body.file);
  });

  app.get('/platform/api/file/downloadFileById', (c) => {
    const file = stored.get(c.req.query('fileId') ?? '');
    if (!file) return c.text('There is no such file.', 404);
    // A user could have uploaded a web page. On the app's own host, it could read the login of whoever opens it.
    const headers: HeadersInit = { 'Content-Type': file.type, 'X-Content-Type-Options': 'nosniff' };
    // PDF files get no sandbox, because Chrome doesn't show them in one. Their scripts can't access the
    // page's origin anyway.
    if (file.type !== 'application/pdf') headers['Content-Security-Policy'] = harmless;
    return sendPart(file, c.req.header('range'), headers);
  });

  return { addFile, addPicture };
}

/** Supports range requests, because iPhones only play audio and video from servers that do. */
function sendPart(file: Blob, range: string | undefined, headers: HeadersInit): Response {
  const all = { ...headers, 'Accept-Ranges': 'bytes' };
  const [, first, last] = /^bytes=(\d+)-(\d*)$/.exec(range ?? '') ?? [];
  if (!first) return new Response(file, { headers: all });
  const [start, end] = [Number(first), Math.min(file.size, Number(last || file.size) + 1)];
  if (start >= end) {
    return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${file.size}` } });
  }
  const part = { 'Content-Range': `bytes ${start}-${end - 1}/${file.size}`, ...all };
  return new Response(file.slice(start, end), { status: 206, headers: part });
}
