import { DomainName, environment } from '#common/environment.ts';
import { logException } from '#common/logging/logException.ts';
import { PrettyLog } from '#common/logging/PrettyLog.ts';
import { showMaintenancePage } from '#common/maintenance/showMaintenancePage.ts';
import { anything, type Kind } from '#common/models/model.ts';
import { expireSession, loginExpired } from '#common/session/expireSession.ts';
import { readToken } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { loadingOverlay } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showErrorToast } from '#kv_component_library/overlays/toast.tsx';
import { readAppVersion } from '#native/appVersion.ts';
import { HttpClient, type HttpMessage, type HttpMethod } from './HttpClient.ts';
import { RequestFailure } from './RequestFailure.ts';

/** What a service answered. `data` has been read as the endpoint declares it, or is raw after a refusal. */
export type Answer<T> =
  | { ok: true; code: unknown; data: T; message: string }
  | { ok: false; code: unknown; data: unknown; message: string };

export interface RequestOptions<T> extends Pick<HttpMessage, 'query' | 'content' | 'onSent' | 'decode'> {
  service?: DomainName;
  /** The success code in the kind that the endpoint sends it: services differ. A text also matches its number. */
  success?: '0' | 0 | '200' | 200;
  data?: Kind<T>;
  /** Tell the user when there is no answer. */
  showError?: boolean;
  showLoading?: boolean;
}

/** What a caller sees when the login has expired; the user has been told then. */
export const expiredCode = -3;

const client = new HttpClient({
  connectTimeout: 15_000,
  sendTimeout: 30_000,
  receiveTimeout: 15_000,
  log: new PrettyLog(),
  headers: async () => {
    const token = readToken();
    return {
      'x-client-version': await readAppVersion(settings.version),
      ...(token && { Authorization: `Bearer ${token}` }),
    };
  },
});

/*
 * The four ways to ask a service. Each answers null when there was no answer that could be read: the user has
 * been told then, and the page stays as it was.
 */

export const getRequest = <T = unknown>(path: string, options?: RequestOptions<T>) =>
  request('GET', path, options);

export const postRequest = <T = unknown>(path: string, body: unknown, options?: RequestOptions<T>) =>
  request('POST', path, options, body);

export const putRequest = <T = unknown>(path: string, body?: unknown, options?: RequestOptions<T>) =>
  request('PUT', path, options, body);

export const deleteRequest = <T = unknown>(path: string, body?: unknown, options?: RequestOptions<T>) =>
  request('DELETE', path, options, body);

async function request<T>(
  method: HttpMethod,
  path: string,
  options: RequestOptions<T> = {},
  body?: unknown,
): Promise<Answer<T> | null> {
  const { service = DomainName.base, showError = true, showLoading = true } = options;
  const { query, content, onSent, decode } = options;
  const token = readToken();
  if (showLoading) loadingOverlay.show();
  try {
    const url = environment.baseUrls[service] + path;
    const answer = await client.send({ method, url, query, content, body, onSent, decode });
    // Nobody may store under one login what was asked for under another.
    if (token && token !== readToken()) return null;
    return readAnswer(answer, options, token);
  } catch (error) {
    if (!(error instanceof RequestFailure)) logException(error);
    if (!showError) return null;
    const { code, message } = error instanceof RequestFailure ? error : { code: -1, message: '' };
    if (code === 403) return token && token === readToken() ? expired(loginExpired, token) : null;
    showErrorToast(message);
    return null;
  } finally {
    if (showLoading) loadingOverlay.hide();
  }
}

interface Envelope {
  code?: unknown;
  data?: unknown;
  message?: unknown;
  msg?: unknown;
}

function readAnswer<T>(body: unknown, options: RequestOptions<T>, token: string): Answer<T> {
  if (typeof body !== 'object' || body === null || Array.isArray(body)) {
    throw new TypeError('The answer is no envelope.');
  }
  const { code, data, message, msg } = body as Envelope;
  const text = (...values: unknown[]) =>
    (values.find((value) => value && typeof value === 'string') ?? '') as string;

  // Only numbers count: the same codes as texts belong to the endpoint.
  if (code === -24) showMaintenancePage(data);
  if (code === -2 || code === expiredCode) {
    return expired(text(msg, message, loginExpired), token);
  }
  const { success = '0', data: kind = anything as Kind<T> } = options;
  const ok = typeof success === 'string' ? String(code) === success : code === success;
  return ok
    ? { ok, code, data: kind.read(data), message: text(message, msg) }
    : { ok, code, data, message: text(message, msg) };
}

function expired(message: string, token: string): Answer<never> {
  expireSession(message, token);
  return { ok: false, code: expiredCode, data: null, message };
}
