/**
 * Tells when the finger that has just come down goes up, or is taken away. Its events go to what it has touched, which
 * may have left the page by then: those around that don't hear of it.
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
