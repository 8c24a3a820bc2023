import { options } from 'preact';
import { createRoot as createPreactRoot } from 'preact/compat/client';

/**
 * As React does: the first page is painted before its effects, and what an effect changes after a touch is there
 * before the screen is painted again.
 */
export function createRoot(container: Element) {
  requestAnimationFrame(() => {
    options.requestAnimationFrame = queueMicrotask;
  });
  return createPreactRoot(container);
}
