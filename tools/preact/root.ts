import { options } from 'preact';

export * from 'preact/compat/client';

// As React does: the first page is painted before its effects, and what an effect changes after a touch is there
// before the screen is painted again.
requestAnimationFrame(() => {
  options.requestAnimationFrame = queueMicrotask;
});
