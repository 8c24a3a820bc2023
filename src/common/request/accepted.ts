import { showSuccessIconToast } from '#kv_component_library/overlays/toast.tsx';
import type { Answer } from './request.ts';

/** Whether the service has done what it was asked to; if not, the user learns why. */
export function accepted<A extends Answer<unknown> | null | undefined>(
  answer: A,
  fallback = '服务器错误',
): answer is Extract<A, { ok: true }> {
  if (answer && !answer.ok) showSuccessIconToast(answer.message || fallback);
  return answer?.ok ?? false;
}
