import { DomainName, environment } from '#common/environment.ts';
import { logException } from '#common/logging/logException.ts';
import { PrettyLog } from '#common/logging/PrettyLog.ts';
import { showMaintenancePage } from '#common/maintenance/showMaintenancePage.ts';
import { anything, type Kind } from '#common/models/model.ts';
import { expireSession, loginExpired } from '#common/session/expireSession.ts';
import { readToken } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { showErrorToast } from '#kv_component_library/overlays/toast.tsx';
import { readAppVersion } from '#native/appVersion.ts';
import { checkConnectivity } from '#native/network.ts';
import { findOut, type IsDone, inOrder, isFindingOut } from './changes.ts';
import { HttpClient, type HttpMessage, type HttpMethod } from './HttpClient.ts';
import { offline, RequestFailure } from './RequestFailure.ts';

/** What a service answered. `data` has been read as the endpoint declares it, or is raw after a refusal. */
export type Answer<T> =
  | { ok: true; code: unknown; data: T; message: string }
  | { ok: false; code: unknown; data: unknown; message: string };

interface RequestOptions<T> extends Pick<HttpMessage, 'query' | 'content' | 'onSent' | 'decode'> {
  service?: DomainName;
  /** The success code in the kind that the endpoint sends it: services differ. A text also matches its number. */
  success?: '0' | 0 | '200' | 200;
  data?: Kind<T>;
  /** Tell the user when there is no answer. */
  showError?: boolean;
  /** A login that isn't stored yet; as a rule the request is that of the signed-in user. */
  token?: string;
  /** For what changes something; null where nobody has to know. */
  isDone?: IsDone | null;
}

type ChangeOptions<T> = RequestOptions<T> & { isDone: IsDone | null };

/** What a caller sees when the login has expired; the user has been told then. */
export const expiredCode = -3;

const client = new HttpClient({
  connectTimeout: 15_000,
  sendTimeout: 30_000,
  receiveTimeout: 15_000,
  log: new PrettyLog(),
  headers: async () => ({ 'x-client-version': await readAppVersion(settings.version) }),
});

/*
 * The four ways to ask a service. Each answers null when there was no answer that could be read: the user has
 * been told then, and the page stays as it was. None shows the loading box: who makes users wait does
 * (`runWithLoading`, `askFirst`).
 *
 * An answer can get lost after the service has done its work. So whatever changes something says how to find out
 * (`isDone`), and its answer comes when that is known.
 */

export const getRequest = <T = unknown>(path: string, options?: RequestOptions<T>) =>
  request('GET', path, options);

export const postRequest = <T = unknown>(path: string, body: unknown, options?: RequestOptions<T>) =>
  request('POST', path, options, body);

export const putRequest = <T = unknown>(path: string, body: unknown, options: ChangeOptions<T>) =>
  request('PUT', path, options, body);

export const deleteRequest = <T = unknown>(path: string, body: unknown, options: ChangeOptions<T>) =>
  request('DELETE', path, options, body);
/** What a change comes to when the request got lost, and the service never did it. */
const lost = { ok: false, code: -1, data: null, message: '网络异常，操作未完成，请重试' } as const;

async function request<T>(
  method: HttpMethod,
  path: string,
  options: RequestOptions<T> = {},
  body?: unknown,
): Promise<Answer<T> | null> {
  const { service = DomainName.base, query, content, onSent, decode, isDone } = options;
  const token = options.token ?? readToken();
  const isWanted = () => !!options.token || !token || token === readToken();
  const url = environment.baseUrls[service] + path;
  const send = () => client.send({ method, url, query, content, body, onSent, decode, token });
  let isNewest = () => true;
  try {
    // What isn't sent at all needs no finding out.
    if (isDone && (await checkConnectivity()) === 'none') return fail(offline(), options, token);
    const sent = method === 'PUT' ? inOrder(url, send) : { answer: send(), isNewest };
    isNewest = sent.isNewest;
    const answer = await sent.answer;
    // Nobody may store under one login what was asked for under another.
    return isWanted() ? readAnswer(answer, options, token) : null;
  } catch (error) {
    const isRefused = error instanceof RequestFailure && error.code >= 400 && error.code < 500;
    if (!isDone || isRefused) return fail(error, options, token);
    const done = await findOut(isDone, () => isWanted() && isNewest());
    if (done === undefined) return null;
    return done ? { ok: true, code: '', data: undefined as T, message: '' } : lost;
  }
}

/** Tells the user why there is no answer. */
function fail(
  error: unknown,
  { showError = true, token: ownToken }: Pick<RequestOptions<unknown>, 'showError' | 'token'>,
  token: string,
): Answer<never> | null {
  if (!(error instanceof RequestFailure)) logException(error);
  if (!showError) return null;
  const { code, message } = error instanceof RequestFailure ? error : { code: -1, message: '' };
  if (code === 403 && token) {
    return ownToken || token === readToken() ? expired(loginExpired, token) : null;
  }
  if (!isFindingOut()) showErrorToast(message);
  return null;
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
