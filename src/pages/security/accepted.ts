import type { Answer } from '#common/request/request.ts';
import { showSuccessIconToast } from '#kv_component_library/toast.tsx';

/** Whether the service has done what it was asked to; if not, the user learns why. */
export function accepted(answer: Answer<unknown> | null, fallback = '服务器错误'): boolean {
  if (answer && !answer.ok) showSuccessIconToast(answer.message || fallback);
  return answer?.ok ?? false;
}
