import { options } from 'preact';
import { createRoot as createPreactRoot } from 'preact/compat/client';

/**
 * Makes effects run at the same time as in React: after the first paint at start-up, and before the next
 * paint later, for example after a tap.
 */
export function createRoot(container: Element) {
  requestAnimationFrame(() => {
    options.requestAnimationFrame = queueMicrotask;
  });
  return createPreactRoot(container);
}
