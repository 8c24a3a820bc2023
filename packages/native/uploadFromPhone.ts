import { copyToPhone, deleteFromPhone } from './phoneFile.ts';
import { StorageError } from './StorageError.ts';

/**
 * Error code if the user has refused the storage permission. Up to Android 10, the plugin asks for it before
 * each upload, although the file lies in the app's own folder.
 */
const refusedCode = 'OS-PLUG-FLTR-0006';

/** Encodes a form like a browser. The files in it aren't loaded into memory. */
function encodeForm(form: FormData): Blob {
  const boundary = crypto.randomUUID();
  const quote = (text: string) =>
    `"${text.replace(/["\r\n]/g, (character) => encodeURIComponent(character))}"`;
  const parts = [...form].flatMap(([name, value]) => {
    const head = `--${boundary}\r\nContent-Disposition: form-data; name=${quote(name)}`;
    return typeof value === 'string'
      ? [`${head}\r\n\r\n${value}\r\n`]
      : [
          `${head}; filename=${quote(value.name)}\r\n`,
          `Content-Type: ${value.type || 'application/octet-stream'}\r\n\r\n`,
          value,
          '\r\n',
        ];
  });
  return new Blob([...parts, `--${boundary}--\r\n`], { type: `multipart/form-data; boundary=${boundary}` });
}

/** In ms. `sendHttp` applies the actual timeouts. */
const timeout = 600_000;

/**
 * Writes the form to a temporary file and uploads that. The phone's usual HTTP client would convert files to
 * text, which fills the memory and garbles Chinese names. Android reports the progress, iPhones only the end.
 */
export async function uploadFromPhone(
  { url, method, headers }: { url: string; method: string; headers: Record<string, string> },
  form: FormData,
  onSent: (sent: number, total: number) => void,
) {
  const { FileTransfer } = await import('@capacitor/file-transfer');
  const name = `${crypto.randomUUID()}.upload`;
  const body = encodeForm(form);
  const progress = await FileTransfer.addListener(
    'progress',
    ({ type, url: target, bytes, contentLength }) => {
      // This event reports all transfers. Only the URL and the length identify this one.
      if (type === 'upload' && target === url && contentLength === body.size) onSent(bytes, body.size);
    },
  );
  try {
    const path = await copyToPhone(body, name);
    onSent(0, body.size);
    const {
      responseCode,
      response,
      headers: received,
    } = await FileTransfer.uploadFile({
      url,
      method,
      path,
      // With an explicit content type, the plugin sends the file unchanged.
      headers: { ...headers, 'Content-Type': body.type },
      progress: true,
      // iOS uses the first value for both.
      connectTimeout: timeout,
      readTimeout: timeout,
    });
    return rawResponse(responseCode, response, received);
  } catch (error) {
    if ((error as { code?: string }).code === refusedCode)
      throw new StorageError('没有存储权限，无法上传，请在手机设置中允许');
    const { httpStatus, body: text, headers: received } = (error as { data?: UploadError }).data ?? {};
    if (!httpStatus) throw error;
    return rawResponse(httpStatus, text, received);
  } finally {
    void progress.remove();
    await deleteFromPhone(name);
  }
}

/** The plugin throws this for every status that isn't a success. */
interface UploadError {
  httpStatus?: number;
  body?: string;
  headers?: Record<string, string>;
}

function rawResponse(status: string | number, text = '', headers: Record<string, string> = {}) {
  const entries = Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]);
  return { status: Number(status), statusText: '', headers: Object.fromEntries(entries), text };
}
