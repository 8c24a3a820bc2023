import { onPhone } from './platform.ts';

export interface HttpCall {
  method: string;
  url: string;
  headers: Record<string, string>;
  body?: string | FormData;
  /** All times in ms. */
  connectTimeout: number;
  sendTimeout: number;
  receiveTimeout: number;
  /** The answer is too long to be read at once: it comes as a blob, without text. */
  isLong?: boolean;
  /** Never called on phones. */
  onSent?(sent: number, total: number): void;
}

export interface HttpAnswer {
  status: number;
  statusText: string;
  headers: Record<string, string>;
  text: string;
  blob?: Blob;
}

export type HttpErrorKind = 'connectionTimeout' | 'sendTimeout' | 'receiveTimeout' | 'connectionError';

/** No answer came at all; every answer, whatever its status, is an `HttpAnswer`. */
export class HttpError extends Error {
  constructor(readonly kind: HttpErrorKind) {
    super(kind);
  }
}

/** Browsers set these themselves and complain about each attempt. */
const browserHeaders = new Set(['accept-encoding', 'user-agent']);

/**
 * Sends one request. On phones the web view's XMLHttpRequest is replaced by the phone's own HTTP client
 * (capacitor.config.json), so services need no CORS headers there.
 */
export function sendHttp(call: HttpCall): Promise<HttpAnswer> {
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

    request.open(call.method, call.url);
    if (call.isLong && !onPhone) request.responseType = 'blob';
    for (const [name, value] of Object.entries(call.headers)) {
      if (onPhone || !browserHeaders.has(name.toLowerCase())) request.setRequestHeader(name, value);
    }
    const receiving = () => limit(call.receiveTimeout, 'receiveTimeout');
    if (call.body === undefined) {
      receiving();
    } else if (onPhone) {
      // The phone's client tells nothing until the answer is there.
      limit(call.connectTimeout + call.sendTimeout + call.receiveTimeout, 'receiveTimeout');
    } else {
      limit(call.connectTimeout, 'connectionTimeout');
      request.upload.onprogress = ({ loaded, total }) => {
        limit(call.sendTimeout, 'sendTimeout');
        call.onSent?.(loaded, total);
      };
      request.upload.onload = receiving;
    }
    request.onprogress = receiving;
    request.onerror = () => fail('connectionError');
    request.onload = () => {
      clearTimeout(timer);
      resolve({
        status: request.status,
        statusText: request.statusText,
        headers: readHeaders(request.getAllResponseHeaders()),
        ...(call.isLong ? { text: '', blob: new Blob([request.response]) } : { text: request.responseText }),
      });
    };
    request.send(call.body);
  });
}

function readHeaders(text: string): Record<string, string> {
  const lines = text.trim().split(/[\r\n]+/);
  return Object.fromEntries(
    lines.map((line) => {
      const colon = line.indexOf(':');
      return [line.slice(0, colon).toLowerCase(), line.slice(colon + 1).trim()];
    }),
  );
}
