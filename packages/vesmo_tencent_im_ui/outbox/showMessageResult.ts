import { showResultToast } from '#kv_component_library/overlays/toast.tsx';

/** Time in ms in which the same text isn't shown again. */
const repeatMs = 60_000;

let lastToast = { text: '', time: 0 };

/**
 * Shows what happened to a message. If many messages fail together, for example thirty forwarded ones, the
 * text is shown once.
 */
export function showMessageResult(text: string): void {
  if (text !== lastToast.text || Date.now() - lastToast.time > repeatMs) showResultToast(text);
  lastToast = { text, time: Date.now() };
}
