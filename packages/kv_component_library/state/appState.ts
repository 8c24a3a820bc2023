import { observable } from 'mobx';

/**
 * Whether the app is in the background, and when the user last returned to it (`performance.now()`, in ms).
 */
export const appState = observable({ inBackground: false, returnedAt: Number.NEGATIVE_INFINITY });

export function setInBackground(inBackground: boolean): void {
  if (!inBackground) appState.returnedAt = performance.now();
  appState.inBackground = inBackground;
}
