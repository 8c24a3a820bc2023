import { showResultToast } from '#kv_component_library/overlays/toast.tsx';

/** ms for which the same words needn't be said twice. */
const repeatMs = 60_000;

let last = { text: '', time: 0 };

/** What has become of a message. Thirty forwarded ones are one thing to the user. */
export function showMessageResult(text: string): void {
  if (text !== last.text || Date.now() - last.time > repeatMs) showResultToast(text);
  last = { text, time: Date.now() };
}
