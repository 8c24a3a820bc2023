import { userStoppedWaiting } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { type ApiResponse, sessionExpiredCode } from './request.ts';

type Accepted<A> = Extract<A, { ok: true }>;

/**
 * Returns true if the request succeeded. Otherwise shows the service's error message, or `fallback` if it has
 * none.
 */
export function okOrShowError<A extends ApiResponse<unknown> | null | undefined>(
  response: A,
  fallback = '服务器错误',
): response is Accepted<A> {
  if (response && !response.ok) showResultToast(response.message || fallback, 'cross');
  return response?.ok ?? false;
}

interface Outcome {
  /**
   * Name of the changed item. Shown before the message if the user stopped waiting and may be busy with
   * another item.
   */
  itemName: string;
  done: string;
  /** Used if the service sends no error message. */
  failed: string;
  /**
   * 'icon' adds a check mark or a cross. 'square' shows a success in a large dark square. By default, only
   * the text is shown.
   */
  look?: 'icon' | 'square';
}

/** Shows whether a change succeeded or failed, and returns true if it succeeded. */
export function showResult<A extends ApiResponse<unknown> | null | undefined>(
  response: A,
  { itemName, done, failed, look }: Outcome,
): response is Accepted<A> {
  // In these cases, the user has already been told.
  if (!response || response.code === sessionExpiredCode) return false;
  const reason = response.ok ? done : response.message || failed;
  const text = userStoppedWaiting(response) ? `${itemName} ${reason}` : reason;
  if (response.ok && look === 'square') showSuccessToast(text);
  else showResultToast(text, look === 'icon' ? (response.ok ? 'check' : 'cross') : undefined);
  return response.ok;
}
