import { showResultToast } from '#kv_component_library/overlays/toast.tsx';

/** ms for which the same words needn't be said twice. */
const repeatMs = 60_000;

let lastToast = { text: '', time: 0 };

/** What has become of a message. Thirty forwarded ones are one thing to the user. */
export function showMessageResult(text: string): void {
  if (text !== lastToast.text || Date.now() - lastToast.time > repeatMs) showResultToast(text);
  lastToast = { text, time: Date.now() };
}
