import { DomainName, environment } from '#common/environment.ts';
import { logException } from '#common/logging/logException.ts';
import { PrettyLog } from '#common/logging/PrettyLog.ts';
import { showMaintenancePage } from '#common/maintenance/showMaintenancePage.ts';
import { anything, type Codec } from '#common/models/model.ts';
import { expireSession, loginExpiredText } from '#common/session/expireSession.ts';
import { readToken } from '#common/session/loginState.ts';
import { isLoggingOut } from '#common/session/logoutToLogin.ts';
import { settings } from '#common/settings.ts';
import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import { explainLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showErrorToast, showResultToast } from '#kv_component_library/overlays/toast.tsx';
import type { QueryTag } from '#kv_component_library/state/BaseQuery.ts';
import { readAppVersion } from '#native/appVersion.ts';
import { checkConnectivity } from '#native/network.ts';
import { enqueueChange } from './changeQueue.ts';
import { HttpClient, type HttpMessage, type HttpMethod } from './HttpClient.ts';
import { type AppliedCheck, type ChangeOutcome, pollUntilKnown } from './pollUntilKnown.ts';
import { offlineCode, RequestFailure, storageErrorCode } from './RequestFailure.ts';
import { isErrorToastOff, withoutErrorToast } from './withoutErrorToast.ts';

/**
 * Response of a service. `data` has the type declared by the endpoint, or is unprocessed if the service
 * returned an error.
 */
export type ApiResponse<T> =
  | { ok: true; code: unknown; data: T; message: string }
  | { ok: false; code: unknown; data: unknown; message: string };

interface RequestOptions<T> extends Pick<HttpMessage, 'query' | 'content' | 'onSent' | 'signal'> {
  service?: DomainName;
  /** The service's code for success. A string also matches the same number, but a number only matches a number. */
  success?: '0' | 0 | '200' | 200;
  /** If true, a string doesn't match the number. For endpoints where the number means an error. */
  isStrictCode?: boolean;
  data?: Codec<T>;
  /** Whether to show an error when the request fails. If false, a 403 doesn't log the user out either. */
  showError?: boolean;
  /**
   * True for a step that precedes a change, such as checking a password. Without a network, nothing is sent,
   * and the user is told that the change wasn't submitted.
   */
  isPartOfChange?: boolean;
  /**
   * Accepts every HTTP status as a response. `code` is then the status, or `storageErrorCode` if the phone
   * couldn't send the file. In that case, `message` says why.
   */
  acceptsAnyStatus?: boolean;
  /** By default, the token of the signed-in user. Set it during the login, when the new token isn't stored yet. */
  token?: string;
  client?: HttpClient;
}

interface ChangeOptions<T> extends RequestOptions<T> {
  /** Checks after a lost response whether the service has applied the change; null if that doesn't matter. */
  checkApplied: AppliedCheck | null;
  /** The queries to refetch after the change; null if no page shows the data. */
  invalidates: QueryTag | readonly QueryTag[] | null;
  /** Identifies the changed entity if the URL doesn't. The callbacks of `watchInvalidation` receive it. */
  entityKey?: string;
}

/** Code of the response if the login has expired. The user has already been told. */
export const sessionExpiredCode = -3;

/** Returned by a service that doesn't know the login. Callers get `sessionExpiredCode` instead. */
const loginInvalidCode = -2;

export const maintenanceCode = -24;

/**
 * The code of a change whose response got lost. `data` is 'notApplied' if the service hasn't applied the change, or
 * 'unknown'.
 */
export const noResponseCode = -1;

const appClient = new HttpClient({
  connectTimeout: 15_000,
  sendTimeout: 30_000,
  receiveTimeout: 15_000,
  log: new PrettyLog(),
  headers: async () => ({ 'x-client-version': await readAppVersion(settings.version) }),
});

/** The messaging backend doesn't check the user's login. It expects the same header from everybody. */
const messagingClient = new HttpClient({
  connectTimeout: 30_000,
  sendTimeout: 30_000,
  receiveTimeout: 180_000,
  log: new PrettyLog(),
  headers: async () => ({ Authorization: 'Bearer null' }),
});

/*
 * Functions for requests that only read data. They return null if there was no readable response. In that
 * case, an error was shown. None of them shows the loading box; use `runWithLoading` or `fetchWithLoading` if
 * users have to wait.
 */

export const getRequest = <T = unknown>(path: string, options: RequestOptions<T> = {}) =>
  sendIdempotent<T>(describe('GET', path, options), options);

/**
 * For reading requests with a body, because they may be sent twice. Also for logins and uploads, of which
 * only the last response counts. A wrong password may then be counted twice. Don't use it for anything that
 * others can see.
 */
export const postRequest = <T = unknown>(path: string, body: unknown, options: RequestOptions<T> = {}) =>
  sendIdempotent<T>(describe('POST', path, options, body), options);

/** Sends a request to the messaging backend. Its errors neither log the user out nor open the maintenance page. */
export const postToMessaging = <T = unknown>(
  path: string,
  body: unknown,
  options: Omit<RequestOptions<T>, 'client' | 'token'> = {},
) => postRequest(path, body, { service: DomainName.im, ...options, client: messagingClient, token: '' });

/*
 * Functions for requests that change data. If the response gets lost, they check whether the service has
 * applied the change, and return when this is known. The response then has no `data`. In `withoutErrorToast`, a
 * change that wasn't sent or was rejected returns an error, too, for the caller to show. With `checkApplied: null`,
 * none of this applies.
 */

export const postChange = <T = unknown>(path: string, body: unknown, options: ChangeOptions<T>) =>
  change(describe('POST', path, options, body), options);

export const putRequest = <T = unknown>(path: string, body: unknown, options: ChangeOptions<T>) =>
  change(describe('PUT', path, options, body), options);

export const deleteRequest = <T = unknown>(path: string, body: unknown, options: ChangeOptions<T>) =>
  change(describe('DELETE', path, options, body), options);

interface Message extends HttpMessage {
  token: string;
  /** Whether this is the stored token of the signed-in user. */
  isStored: boolean;
  isToastOff: boolean;
}

function describe<T>(method: HttpMethod, path: string, options: RequestOptions<T>, body?: unknown): Message {
  const { service = DomainName.base, query, content, onSent, signal, token = readToken() } = options;
  const url = environment.baseUrls[service] + path;
  const isStored = options.token === undefined;
  const isToastOff = isErrorToastOff();
  return { method, url, query, content, body, onSent, signal, token, isStored, isToastOff };
}

const sendIdempotent = <T>(message: Message, options: RequestOptions<T>) =>
  send({ ...message, isIdempotent: true }, options);

async function send<T>(message: Message, options: RequestOptions<T>): Promise<ApiResponse<T> | null> {
  const { showError, acceptsAnyStatus } = options;
  // During a logout, pages that are about to close may still send requests. Their errors would be shown on
  // the login page.
  if (message.isStored && !message.token && isLoggingOut()) return null;
  // Not if the step is used to check the outcome of a change (without toasts), because that change has
  // already been submitted.
  if (!message.isToastOff && options.isPartOfChange && !(await ensureOnline())) return null;
  try {
    return await exchange(message, options);
  } catch (error) {
    const status = error instanceof RequestFailure ? error.code : 0;
    const expiredResponse = showFailure(error, message, showError);
    if (expiredResponse) return expiredResponse;
    const hasStatus = status > 0 || status === storageErrorCode;
    const reason = status === storageErrorCode ? (error as RequestFailure).message : '';
    return acceptsAnyStatus && hasStatus ? { ok: false, code: status, data: null, message: reason } : null;
  }
}

async function change<T>(
  message: Message,
  options: ChangeOptions<T>,
): Promise<ApiResponse<T | undefined> | null> {
  const { checkApplied, invalidates, entityKey } = options;
  if (!checkApplied) {
    const response = await send(message, options);
    if (response && invalidates) invalidateQueries(invalidates, entityKey);
    return response;
  }

  if (message.isToastOff) {
    if ((await checkConnectivity()) === 'none') return errorResponse(unsentText);
  } else if (!(await ensureOnline())) return null;
  const response = await sendAndConfirm(message, checkApplied, options);
  // Refetch even after an error or a lost response, because the data may have changed all the same.
  if (invalidates) invalidateQueries(invalidates, entityKey);
  return response;
}

/** The changes whose last response got lost, if nobody could confirm that they were applied. */
const unconfirmedChanges = new Map<string, ChangeOutcome>();

const appliedResponse = { ok: true, code: '', data: undefined, message: '' } as const;
const errorResponse = (message: string) => ({ ok: false, code: '', data: null, message }) as const;

/** Sends the change after all earlier ones to the same entity. If the response gets lost, checks the outcome. */
async function sendAndConfirm<T>(
  message: Message,
  checkApplied: AppliedCheck,
  options: ChangeOptions<T>,
): Promise<ApiResponse<T | undefined> | null> {
  const explain = explainLoading();
  const changeKey = `${message.url} ${options.entityKey ?? ''}`;
  const response = await enqueueChange(changeKey, async (hasWaited) => {
    if (hasWaited && !isCurrent(message)) return null;

    const previousOutcome = unconfirmedChanges.get(changeKey);
    unconfirmedChanges.delete(changeKey);
    // Users retry, so the previous change may have been the same one.
    const mayBeApplied = hasWaited || previousOutcome !== undefined;
    if (mayBeApplied) {
      const outcome = await withoutErrorToast(() => checkApplied('first'));
      if (outcome === 'applied') return appliedResponse;
      // Sent again, a POST could add a second entry.
      const mayAddTwice =
        message.method === 'POST' && outcome === 'unknown' && previousOutcome !== 'notApplied';
      if (mayAddTwice) {
        const text = '暂时无法确认上次操作是否完成，请稍后重试';
        return { ok: false, code: noResponseCode, data: outcome, message: text } as const;
      }
    }

    try {
      return await exchange(message, options);
    } catch (error) {
      return resolveFailedChange(error, message, checkApplied, explain);
    }
  });
  if (response?.code === noResponseCode) unconfirmedChanges.set(changeKey, response.data as ChangeOutcome);
  return response;
}

/** Finds out whether a change was applied although no readable response came. */
async function resolveFailedChange(
  error: unknown,
  message: Message,
  checkApplied: AppliedCheck,
  explain: (reason: string) => void,
): Promise<ApiResponse<undefined> | null> {
  const status = error instanceof RequestFailure ? error.code : 0;
  const isRejected = error instanceof RequestFailure && status >= 400 && status < 500;
  if (isRejected) {
    const isLeftToCaller = message.isToastOff && isCurrent(message);
    return showFailure(error, message) ?? (isLeftToCaller ? errorResponse(error.message) : null);
  }

  const isUnreadable = !(error instanceof RequestFailure);
  // Any other 5xx can come from a gateway while the service still processes the request.
  const isProcessed = isUnreadable || status === 500;
  const reason = isProcessed ? '服务器内部错误' : status > 0 ? '服务器异常' : '网络异常';
  const outcome = await pollUntilKnown(checkApplied, {
    isProcessed,
    shouldContinue: () => isCurrent(message),
    onUnknown: () => explain(`${reason}，正在确认结果…`),
  });
  if (outcome === 'cancelled') return null;
  if (outcome === 'applied') return appliedResponse;

  const state = outcome === 'notApplied' ? '操作未完成，请重试' : '暂时无法确认操作是否完成，请稍后核实';
  return { ok: false, code: noResponseCode, data: outcome, message: `${reason}，${state}` };
}

const unsentText = '无网络，操作未提交';
let unsentAt = Number.NEGATIVE_INFINITY;
/** Time in ms in which the user needn't be told again that there is no network. */
const readingTime = 2500;

/**
 * Returns whether there is a network. If not, tells the user that the change wasn't submitted. Must be called
 * before sending, because afterwards this can't be known.
 */
export async function ensureOnline(): Promise<boolean> {
  if ((await checkConnectivity()) !== 'none') return true;
  unsentAt = performance.now();
  showResultToast(unsentText);
  return false;
}

/** Throws if there is no readable response. */
async function exchange<T>(message: Message, options: RequestOptions<T>): Promise<ApiResponse<T> | null> {
  const response = await (options.client ?? appClient).send(message);
  // The user may have changed meanwhile. The data of one login must not be stored under another.
  return isCurrent(message) ? readResponse(response, options, message.token) : null;
}

/** Whether the login with which the request was sent is still valid or not stored yet. */
const isCurrent = ({ token, isStored }: Message): boolean => !isStored || !token || token === readToken();

/** Shows why there is no response. If errors are turned off, only an expired login is shown. */
function showFailure(
  error: unknown,
  { token, isStored, isToastOff }: Message,
  showError = true,
): ApiResponse<never> | null {
  if (!(error instanceof RequestFailure)) logException(error);
  const { code, message } = error instanceof RequestFailure ? error : { code: -1, message: '' };
  const isLoginRejected = code === 403 && token && (showError || isToastOff);
  if (isLoginRejected) {
    const isCurrentLogin = !isStored || token === readToken();
    return isCurrentLogin ? expireLogin(loginExpiredText, token) : null;
  }
  // `ensureOnline` has just told the user. Pages often load data at the same moment.
  const isAlreadyShown = code === offlineCode && performance.now() - unsentAt < readingTime;
  if (showError && !isToastOff && !isAlreadyShown) {
    // The caller will show that its action failed. As a result toast, the reason stays visible long enough to
    // be read.
    if (code === storageErrorCode) showResultToast(message);
    else showErrorToast(message);
  }
  return null;
}

interface Envelope {
  code?: unknown;
  data?: unknown;
  message?: unknown;
  msg?: unknown;
}

function readResponse<T>(body: unknown, options: RequestOptions<T>, token: string): ApiResponse<T> {
  if (typeof body !== 'object' || body === null || Array.isArray(body)) {
    throw new TypeError('The response is not an object.');
  }
  const { code, data, message, msg } = body as Envelope;
  const text = (...values: unknown[]) =>
    (values.find((value) => typeof value === 'string' && value.trim()) ?? '') as string;

  // These codes only count as numbers. As strings, they have other meanings at some endpoints. The messaging
  // backend uses codes of its own.
  if (options.client !== messagingClient) {
    if (code === maintenanceCode) showMaintenancePage(data);
    if (code === loginInvalidCode || code === sessionExpiredCode)
      return expireLogin(text(msg, message, loginExpiredText), token);
  }
  const { success = '0', isStrictCode, data: codec = anything as Codec<T> } = options;
  // Services send the same code as a text or as a number.
  const ignoresType = typeof success === 'string' && !isStrictCode;
  const ok = (ignoresType ? String(code) : code) === success;
  return ok
    ? { ok, code, data: codec.read(data), message: text(message, msg) }
    : { ok, code, data, message: text(message, msg) };
}

function expireLogin(message: string, token: string): ApiResponse<never> {
  expireSession(message, token);
  return { ok: false, code: sessionExpiredCode, data: null, message };
}
