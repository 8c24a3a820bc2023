import { observable } from 'mobx';

/** Whether the user looks at another app, and the time (`performance.now()`) of their last return. */
export const appState = observable({ inBackground: false, returnedAt: Number.NEGATIVE_INFINITY });

export function setInBackground(inBackground: boolean): void {
  if (!inBackground) appState.returnedAt = performance.now();
  appState.inBackground = inBackground;
}
