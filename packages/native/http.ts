import { onIos, onPhone } from './platform.ts';
import { StorageError } from './StorageError.ts';

export interface RawRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string | FormData;
  /** Timeouts in ms. They apply only while no data is transferred, so a large body can take as long as it needs. */
  connectTimeout: number;
  sendTimeout: number;
  receiveTimeout: number;
  /**
   * Reports the upload progress in bytes. On phones, it may not be called for small files, so use the promise
   * of the upload to know when it has finished.
   */
  onSent?(sent: number, total: number): void;
  /** Aborts the request. File uploads by the phone's own code can't be aborted and run to the end. */
  signal?: AbortSignal;
}

export interface RawResponse {
  status: number;
  statusText: string;
  headers: Record<string, string>;
  text: string;
}

export type HttpErrorKind = 'connectionTimeout' | 'sendTimeout' | 'receiveTimeout' | 'connectionError';

/** Thrown if there was no response. Every response, whatever its status, is returned as a `RawResponse`. */
export class HttpError extends Error {
  constructor(readonly kind: HttpErrorKind) {
    super(kind);
  }
}

/**
 * Files larger than this, in bytes, are sent by uploadFromPhone. The phone's usual HTTP client would load
 * them into memory as one string.
 */
const largeFile = 1 << 20;
/**
 * In bytes per ms. iPhones don't report the progress of an upload, so one that is slower than this counts as
 * stalled.
 */
const slowestUpload = 32;
/**
 * File names that the phone's usual HTTP client sends correctly. On Android, it writes one byte per
 * character, which turns some Chinese characters into line feeds. On iPhones, a quotation mark ends the name.
 */
const plainName = /^[ !#-~]*$/;

/**
 * Sends a request. On phones, Capacitor replaces the web view's XMLHttpRequest by the phone's own HTTP client
 * (see capacitor.config.json), so services need no CORS headers there. Throws an `HttpError`, or
 * `StorageError`.
 */
export function sendHttp(call: RawRequest): Promise<RawResponse> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout>;
    let hasFailed = false;
    const fail = (kind: HttpErrorKind) => {
      hasFailed = true;
      clearTimeout(timer);
      reject(new HttpError(kind));
    };
    const limit = (time: number, kind: HttpErrorKind) => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        fail(kind);
        request.abort();
      }, time);
    };

    const onSent = (sent: number, total: number) => {
      // An upload by the phone's own code goes on after a timeout.
      if (hasFailed) return;
      // iPhones report the next progress only when everything is sent, so allow time for the whole body.
      if (sent < total) limit(call.sendTimeout + (onIos ? total / slowestUpload : 0), 'sendTimeout');
      // The last bytes are still in transit, and the service has to store the file. Allow one more second per MB.
      else limit(call.receiveTimeout + total / 1000, 'receiveTimeout');
      call.onSent?.(sent, total);
    };

    const { body } = call;
    if (call.signal?.aborted) return fail('connectionError');
    if (onPhone && body instanceof FormData && needsOwnWay(body)) {
      import('./uploadFromPhone.ts')
        .then(({ uploadFromPhone }) => uploadFromPhone(call, body, onSent))
        .then(resolve, (error) => {
          if (error instanceof StorageError) reject(error);
          fail('connectionError');
        })
        .finally(() => clearTimeout(timer));
      return;
    }

    call.signal?.addEventListener('abort', () => {
      fail('connectionError');
      request.abort();
    });
    request.open(call.method, call.url);
    for (const [name, value] of Object.entries(call.headers)) {
      // Browsers set this header themselves and log a warning if a page tries to.
      if (onPhone || name !== 'User-Agent') request.setRequestHeader(name, value);
    }
    const receiving = () => limit(call.receiveTimeout, 'receiveTimeout');
    if (onPhone && (onIos || body !== undefined)) {
      // The phone's client reports nothing until the complete response has arrived. Only forms with files
      // take time to send.
      const sending = body instanceof FormData ? call.sendTimeout : 0;
      limit(call.connectTimeout + sending + call.receiveTimeout, 'receiveTimeout');
    } else if (body === undefined) {
      receiving();
    } else {
      limit(call.connectTimeout, 'connectionTimeout');
      request.upload.onprogress = ({ loaded, total }) => onSent(loaded, total);
    }
    request.onprogress = receiving;
    request.onerror = () => fail('connectionError');
    const receive = () =>
      resolve({
        status: request.status,
        statusText: request.statusText,
        headers: readHeaders(request.getAllResponseHeaders()),
        text: request.responseText,
      });
    request.onload = () => {
      clearTimeout(timer);
      // In a separate task, so that the previous response is rendered before a long one is parsed.
      setTimeout(receive);
    };
    request.send(body);
  });
}

/** Whether the form contains a file that must be sent by uploadFromPhone. */
const needsOwnWay = (form: FormData) =>
  [...form.values()].some(
    (value) => value instanceof File && (value.size > largeFile || !plainName.test(value.name)),
  );

function readHeaders(text: string): Record<string, string> {
  const lines = text.trim().split(/[\r\n]+/);
  return Object.fromEntries(
    lines.map((line) => {
      const colon = line.indexOf(':');
      return [line.slice(0, colon).toLowerCase(), line.slice(colon + 1).trim()];
    }),
  );
}
