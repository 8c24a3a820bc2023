import { copyToPhone, deleteFromPhone } from './phoneFile.ts';

/** A form as browsers send it. The files in it stay on the disk until they are read. */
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

/** `sendHttp` sets the limits. */
const timeout = 600_000;

/**
 * Sends a form with files out of a temporary one: the phone's usual client would take them as one text, which fills the
 * memory several times and garbles Chinese names. Android tells how much has been sent, iPhones only that all has.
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
      // All transfers are told here; only their targets and lengths tell them apart.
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
      // With a type of its own, the file goes out as it is.
      headers: { ...headers, 'Content-Type': body.type },
      progress: true,
      // iOS takes the first of them for both.
      connectTimeout: timeout,
      readTimeout: timeout,
    });
    return rawResponse(responseCode, response, received);
  } catch (error) {
    const { httpStatus, body: text, headers: received } = (error as { data?: UploadError }).data ?? {};
    if (!httpStatus) throw error;
    return rawResponse(httpStatus, text, received);
  } finally {
    void progress.remove();
    await deleteFromPhone(name);
  }
}

/** Any status but success counts as an error there. */
interface UploadError {
  httpStatus?: number;
  body?: string;
  headers?: Record<string, string>;
}

function rawResponse(status: string | number, text = '', headers: Record<string, string> = {}) {
  const entries = Object.entries(headers).map(([name, value]) => [name.toLowerCase(), value]);
  return { status: Number(status), statusText: '', headers: Object.fromEntries(entries), text };
}
