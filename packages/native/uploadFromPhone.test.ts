import { randomBytes } from 'node:crypto';
import { expect, test, vi } from 'vitest';

/** The phone's temporary files, and the length of the longest text that was sent to its native code at once. */
const files = new Map<string, Buffer[]>();
let longestText = 0;
let isFull = false;
let system = '';

vi.mock('@capacitor/filesystem', () => {
  const append = async ({ path, data }: { path: string; data: string }) => {
    if (isFull && files.has(path)) throw { message: '宗卷空间不足', code: 'OS-PLUG-FILE-0013' };
    longestText = Math.max(longestText, data.length);
    files.set(path, [...(files.get(path) ?? []), Buffer.from(data, 'base64')]);
  };
  return {
    Directory: { Cache: 'CACHE' },
    Filesystem: {
      writeFile: append,
      appendFile: append,
      getUri: async ({ path }: { path: string }) => ({ uri: path }),
      stat: async ({ path }: { path: string }) => ({ size: Buffer.concat(files.get(path) ?? []).length }),
      deleteFile: async ({ path }: { path: string }) => files.delete(path),
    },
  };
});

/** Responds like the file service, and returns how it has understood the request body. */
vi.mock('@capacitor/file-transfer', () => {
  let notify: (progress: object) => void;
  return {
    FileTransfer: {
      addListener: async (_: string, listener: typeof notify) => {
        notify = listener;
        return { remove: async () => {} };
      },
      async uploadFile({ url, path, headers }: { url: string; path: string; headers: HeadersInit }) {
        const body = Buffer.concat(files.get(path) ?? []);
        if (url.endsWith('/refused')) throw { data: { httpStatus: 413, body: 'too large' } };
        if (url.endsWith('/forbidden')) throw { code: 'OS-PLUG-FLTR-0006', data: {} };
        if (system === 'android') notify({ type: 'upload', url, bytes: 5, contentLength: body.length });
        notify({ type: 'upload', url, bytes: 7, contentLength: 8 });
        notify({ type: 'upload', url, bytes: body.length, contentLength: body.length });
        const form = await new Response(body, { headers }).formData();
        const file = form.get('file') as File;
        const content = Buffer.from(await file.arrayBuffer());
        return {
          responseCode: '200',
          response: JSON.stringify([file.name, file.type, content.equals(video), form.get('type')]),
          headers: { 'Content-Type': 'application/json' },
        };
      },
    },
  };
});

/** Large enough to be copied in two pieces. */
const video = randomBytes(1_100_000);

test.each(['android', 'ios'])('uploads large files with Chinese names from a copy on %s', async (name) => {
  system = name;
  isFull = false;
  vi.resetModules();
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => name });
  vi.stubGlobal('XMLHttpRequest', class {});
  vi.stubGlobal(
    'FileReader',
    class {
      result = '';
      onload = () => {};
      async readAsDataURL(bytes: Blob) {
        this.result = `data:;base64,${Buffer.from(await bytes.arrayBuffer()).toString('base64')}`;
        this.onload();
      }
    },
  );
  const { sendHttp } = await import('./http.ts');
  const formWith = (file: File) => {
    const form = new FormData();
    form.append('file', file);
    form.append('type', '99');
    return form;
  };
  const body = formWith(new File([video], '卸油"现场".mp4', { type: 'video/mp4' }));
  const sent: number[] = [];
  const times = { connectTimeout: 1000, sendTimeout: 1000, receiveTimeout: 1000 };
  const call = { method: 'POST', headers: {}, body, ...times, onSent: (bytes: number) => sent.push(bytes) };

  const uploaded = await sendHttp({ ...call, url: 'https://files.example.com/file/uploadFile' });
  expect(uploaded).toMatchObject({ status: 200, headers: { 'content-type': 'application/json' } });
  expect(JSON.parse(uploaded.text)).toEqual(['卸油"现场".mp4', 'video/mp4', true, '99']);
  const all = expect.any(Number);
  expect(sent).toEqual(name === 'android' ? [0, 5, all] : [0, all]);
  expect(longestText).toBeLessThan(1_500_000);

  const rejected = await sendHttp({ ...call, url: 'https://files.example.com/refused' });
  expect(rejected).toMatchObject({ status: 413, text: 'too large' });

  const forbidden = sendHttp({ ...call, url: 'https://files.example.com/forbidden' });
  await expect(forbidden).rejects.toThrow('没有存储权限');

  const named = formWith(new File(['%PDF'], '上半年.pdf', { type: 'application/pdf' }));
  const { text } = await sendHttp({ ...call, body: named, url: 'https://files.example.com/file/uploadFile' });
  expect(JSON.parse(text)[0]).toBe('上半年.pdf');

  isFull = true;
  const unsent = sendHttp({ ...call, url: 'https://files.example.com/file/uploadFile' });
  await expect(unsent).rejects.toThrow('手机存储空间不足');
  expect(files.size).toBe(0);
});
