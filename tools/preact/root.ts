import { options } from 'preact';

export * from 'preact/compat/client';

// As React does after a touch: what an effect changes is there before the screen is painted.
options.requestAnimationFrame = queueMicrotask;
