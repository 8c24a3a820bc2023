/** Marks an event for statistics ("N037": an adapter dialog was closed). Nothing is recorded yet. */
export function trackEvent(_code: string): void {}
