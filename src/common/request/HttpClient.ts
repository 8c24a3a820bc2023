import type { HttpFailure, HttpRequest, HttpResponse } from '#common/logging/exchange.ts';
import type { PrettyLog } from '#common/logging/PrettyLog.ts';
import { enumeration, type ValueOf } from '#common/models/enumeration.ts';
import { sleep } from '#common/sleep.ts';
import { HttpError, type RawResponse, sendHttp } from '#native/http.ts';
import { checkConnectivity } from '#native/network.ts';
import { StorageError } from '#native/StorageError.ts';
import { failedInBackground } from './background.ts';
import { decodeJson } from './decodeJson.ts';
import {
  noResponseFailure,
  offlineFailure,
  RequestFailure,
  statusFailure,
  storageErrorCode,
} from './RequestFailure.ts';

export type HttpMethod = 'GET' | 'POST' | 'PUT' | 'DELETE';

export const HttpContent = enumeration('HttpContent', 'json', 'formData', 'xWwwFormUrlEncoded');
export type HttpContent = ValueOf<typeof HttpContent>;

export type QueryParams = Record<string, string | number | boolean | null | undefined>;

export interface HttpMessage {
  method: HttpMethod;
  /** Without query parameters. */
  url: string;
  query?: QueryParams;
  content?: HttpContent;
  /** Plain values for JSON and URL-encoded forms, FormData for files. */
  body?: unknown;
  onSent?: (sent: number, total: number) => void;
  signal?: AbortSignal;
  /** The user's login token. It is never logged. */
  token?: string;
  /**
   * True if the request may be sent twice. It is then retried once if it failed because the app was in the
   * background.
   */
  isIdempotent?: boolean;
}

interface HttpClientOptions {
  /** Timeouts in ms. */
  connectTimeout: number;
  sendTimeout: number;
  receiveTimeout: number;
  log: PrettyLog;
  /** Additional headers for each request. Called after the request was logged. */
  headers?: () => Promise<Record<string, string>>;
}

/**
 * There is no Accept-Encoding, because every client sets it itself. Android's client decompresses responses
 * only if it has set the header.
 */
const defaultRequestHeaders = {
  Accept: 'application/json, text/plain, */*',
  currency: 'CNY',
  lang: 'en',
  device: 'app',
  'User-Agent':
    'Mozilla/5.0 (Windows NT 10.0; Win64; x64) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/73.0.3683.103 Safari/537.36',
};

/** Longer responses aren't logged. Writing them to the console would take longer than processing them. */
const maxLoggedLength = 100_000;

/** Sends requests and decodes the responses. Throws only `RequestFailure`. */
export class HttpClient {
  /** Number of requests of all clients that are waiting for a response. */
  static inFlight = 0;

  /**
   * Resolves when no request is in flight and the page has finished rendering. For requests that aren't
   * urgent, because browsers have few connections.
   */
  static async whenIdle(): Promise<void> {
    let isDrawing: boolean;
    // On slow devices, timers are always late, so this limits the number of checks.
    let triesLeft = 20;
    do {
      const startedAt = performance.now();
      await sleep(100);
      isDrawing = performance.now() - startedAt > 150 && --triesLeft > 0;
    } while (HttpClient.inFlight || isDrawing);
  }

  readonly #options: HttpClientOptions;

  constructor(options: HttpClientOptions) {
    this.#options = options;
  }

  async send(message: HttpMessage): Promise<unknown> {
    try {
      return await this.#sendOnce(message);
    } catch (error) {
      // With `storageErrorCode`, the phone has refused to send the file, and would refuse again.
      const isFinal = error instanceof RequestFailure && (error.code > 0 || error.code === storageErrorCode);
      if (!message.isIdempotent || isFinal || !(await failedInBackground())) throw error;
      return this.#sendOnce(message);
    }
  }

  async #sendOnce(message: HttpMessage): Promise<unknown> {
    const { log, headers, ...timeouts } = this.#options;
    const { method, query = {}, body, content = HttpContent.json, onSent, signal, token } = message;
    const url = message.url + encodeQuery(query);
    const request: HttpRequest = {
      method,
      url,
      query,
      headers: { ...defaultRequestHeaders, ...contentType(content) },
      body,
      ...timeouts,
    };
    log.onRequest(request);
    const raw = await this.#exchange(request, async () =>
      sendHttp({
        method,
        url,
        headers: {
          ...request.headers,
          ...(token && { Authorization: `Bearer ${token}` }),
          ...(await headers?.()),
        },
        body: encodeBody(body, content),
        ...timeouts,
        onSent,
        signal,
      }),
    );
    const response: HttpResponse = { request, ...raw, body: raw.text };
    if (raw.status < 200 || raw.status > 299) {
      return this.#fail(
        { request, kind: 'badResponse', response },
        statusFailure(raw.status, raw.statusText),
      );
    }
    try {
      response.body = decodeJson(raw.text);
    } catch {
      return this.#fail({ request, kind: 'badAnswer', response }, new RequestFailure(-1, ''));
    }
    const { length } = raw.text;
    log.onResponse(length > maxLoggedLength ? { ...response, body: `${length} characters` } : response);
    return response.body;
  }

  async #exchange(request: HttpRequest, send: () => Promise<RawResponse>): Promise<RawResponse> {
    HttpClient.inFlight++;
    try {
      return await send();
    } catch (error) {
      const kind = error instanceof HttpError ? error.kind : 'connectionError';
      const isRefusedByPhone = error instanceof StorageError;
      return this.#fail(
        { request, kind, message: String(error) },
        isRefusedByPhone ? new RequestFailure(storageErrorCode, error.message) : noResponseFailure(kind),
      );
    } finally {
      HttpClient.inFlight--;
    }
  }

  /**
   * If there is no connection, reports this instead of the original error, because it is what the user has to
   * know.
   */
  async #fail(failure: HttpFailure, error: RequestFailure): Promise<never> {
    const connection = await checkConnectivity().catch(() => 'unknown');
    this.#options.log.onError({ ...failure, message: failure.message ?? error.message });
    throw connection === 'none' ? offlineFailure() : error;
  }
}

function contentType(content: HttpContent): Record<string, string> {
  if (content === HttpContent.json) return { 'Content-Type': 'application/json' };
  if (content === HttpContent.xWwwFormUrlEncoded)
    return { 'Content-Type': 'application/x-www-form-urlencoded' };
  // The browser sets the content type of a form, because it chooses the boundary between its parts.
  return {};
}

function encodeBody(body: unknown, content: HttpContent): string | FormData | undefined {
  if (body === undefined || body instanceof FormData) return body;
  // As JSON, an empty string would be sent as two quotation marks.
  if (body === '') return undefined;
  return content === HttpContent.json ? encodeJson(body) : encodeQuery(body as QueryParams).slice(1);
}

/**
 * Encodes a BigInt as a number. Ids have more digits than a JavaScript number can hold, but some services
 * expect them as numbers.
 */
function encodeJson(body: unknown): string {
  const mark = 'bigint\u0000';
  const write = (_: string, value: unknown) => (typeof value === 'bigint' ? `${mark}${value}` : value);
  return JSON.stringify(body, write).replace(/"bigint\\u0000(\d+)"/g, '$1');
}

function encodeQuery(query: QueryParams): string {
  const given = Object.entries(query).filter(([, value]) => value != null);
  const text = new URLSearchParams(given.map(([key, value]) => [key, String(value)])).toString();
  return text && `?${text}`;
}

/** Builds a URL path and percent-encodes the inserted values: path`/sites/${siteId}/notice` */
export const path = (
  parts: TemplateStringsArray,
  ...values: (string | number | null | undefined)[]
): string => String.raw({ raw: parts }, ...values.map((value) => encodeURIComponent(value ?? '')));
