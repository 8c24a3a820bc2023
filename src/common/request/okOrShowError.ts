import { userStoppedWaiting } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { type ApiResponse, sessionExpiredCode } from './request.ts';

type Accepted<A> = Extract<A, { ok: true }>;

/** Whether the service has done what it was asked to; if not, the user learns why. */
export function okOrShowError<A extends ApiResponse<unknown> | null | undefined>(
  response: A,
  fallback = '服务器错误',
): response is Accepted<A> {
  if (response && !response.ok) showResultToast(response.message || fallback, 'cross');
  return response?.ok ?? false;
}

interface Outcome {
  /** Names what was to be changed, for users who haven't waited: they may be busy with the next one by now. */
  itemName: string;
  done: string;
  /** For a service that doesn't say why. */
  failed: string;
  /** With a check mark or a cross; or with a success in the dark square. Plain words if it isn't said. */
  look?: 'icon' | 'square';
}

/** Tells how a change has ended. Answers whether it was made. */
export function showResult<A extends ApiResponse<unknown> | null | undefined>(
  response: A,
  { itemName, done, failed, look }: Outcome,
): response is Accepted<A> {
  // Without an answer, or with an expired login, the user has been told.
  if (!response || response.code === sessionExpiredCode) return false;
  const reason = response.ok ? done : response.message || failed;
  const text = userStoppedWaiting(response) ? `${itemName} ${reason}` : reason;
  if (response.ok && look === 'square') showSuccessToast(text);
  else showResultToast(text, look === 'icon' ? (response.ok ? 'check' : 'cross') : undefined);
  return response.ok;
}
