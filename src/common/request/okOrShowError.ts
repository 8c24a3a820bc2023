import { userStoppedWaiting } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showSuccessToast } from '#kv_component_library/overlays/toast.tsx';
import { type ApiResponse, sessionExpiredCode } from './request.ts';

type Accepted<A> = Extract<A, { ok: true }>;

/** Whether the service has done what it was asked to; if not, the user learns why. */
export function okOrShowError<A extends ApiResponse<unknown> | null | undefined>(
  answer: A,
  fallback = '服务器错误',
): answer is Accepted<A> {
  if (answer && !answer.ok) showResultToast(answer.message || fallback, 'cross');
  return answer?.ok ?? false;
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
  answer: A,
  { itemName: about, done, failed, look }: Outcome,
): answer is Accepted<A> {
  // Without an answer, or with an expired login, the user has been told.
  if (!answer || answer.code === sessionExpiredCode) return false;
  const words = answer.ok ? done : answer.message || failed;
  const text = userStoppedWaiting(answer) ? `${about} ${words}` : words;
  if (answer.ok && look === 'square') showSuccessToast(text);
  else showResultToast(text, look === 'icon' ? (answer.ok ? 'check' : 'cross') : undefined);
  return answer.ok;
}
