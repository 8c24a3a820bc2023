/**
 * Calls `act` when the touch that has just started ends or is cancelled. Touch events go to the element on
 * which the touch began. If that was removed from the page, its former parents don't receive them.
 */
export function afterTouchEnd({ target }: TouchEvent, act: (event: TouchEvent) => void): void {
  const listening = new AbortController();
  for (const type of ['touchend', 'touchcancel'] as const) {
    const listener = (event: TouchEvent) => {
      listening.abort();
      act(event);
    };
    (target as HTMLElement).addEventListener(type, listener, { signal: listening.signal });
  }
}
