import { onIos, onPhone } from './platform.ts';
import { StorageFull } from './StorageFull.ts';

export interface RawRequest {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string | FormData;
  /** All times in ms without anything moving: a large body may take as long as it needs. */
  connectTimeout: number;
  sendTimeout: number;
  receiveTimeout: number;
  /** Phones tell it only of files that they send in their own way; the end of an upload is that of its promise. */
  onSent?(sent: number, total: number): void;
  /** Ends it; those files go on, as nothing can stop them there. */
  signal?: AbortSignal;
}

export interface RawResponse {
  status: number;
  statusText: string;
  headers: Record<string, string>;
  text: string;
}

export type HttpErrorKind = 'connectionTimeout' | 'sendTimeout' | 'receiveTimeout' | 'connectionError';

/** No answer came at all; every answer, whatever its status, is a `RawResponse`. */
export class HttpError extends Error {
  constructor(readonly kind: HttpErrorKind) {
    super(kind);
  }
}

/** Bytes: all of a larger file would be one text for a phone's usual client. */
const largeFile = 1 << 20;
/** Bytes a ms, which is KB a second: an iPhone's upload that is slower counts as standing still. */
const slowestUpload = 32;
/**
 * Of other names, Android's client writes one byte a letter, which makes line feeds of some; a quotation mark ends the
 * name on iPhones, too.
 */
const plainName = /^[ !#-~]*$/;

/**
 * Sends one request. On phones the web view's XMLHttpRequest is replaced by the phone's own HTTP client
 * (capacitor.config.json), so services need no CORS headers there. Fails with an `HttpError`, or with `StorageFull`.
 */
export function sendHttp(call: RawRequest): Promise<RawResponse> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest();
    let timer: ReturnType<typeof setTimeout>;
    const fail = (kind: HttpErrorKind) => {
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
      // iPhones tell no more before all of it is up.
      if (sent < total) limit(call.sendTimeout + (onIos ? total / slowestUpload : 0), 'sendTimeout');
      // Its last bytes are still on their way, and the service has to store it: a second more for each MB.
      else limit(call.receiveTimeout + total / 1000, 'receiveTimeout');
      call.onSent?.(sent, total);
    };

    const { body } = call;
    if (call.signal?.aborted) return fail('connectionError');
    if (onPhone && body instanceof FormData && needsOwnWay(body)) {
      import('./uploadFromPhone.ts')
        .then(({ uploadFromPhone }) => uploadFromPhone(call, body, onSent))
        .then(resolve, (error) => {
          if (error instanceof StorageFull) reject(error);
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
      // Browsers set this one themselves and complain about each attempt.
      if (onPhone || name !== 'User-Agent') request.setRequestHeader(name, value);
    }
    const receiving = () => limit(call.receiveTimeout, 'receiveTimeout');
    if (onPhone && (onIos || body !== undefined)) {
      // The phone's client tells nothing until all of the answer is there. Only files take their time to leave.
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
      // Each in a turn of its own: what the one before has brought is drawn before a long one is read.
      setTimeout(receive);
    };
    request.send(body);
  });
}

/** Phones send some files in a way of their own. */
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
