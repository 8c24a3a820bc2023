/** Marks what is worth counting ("N037": an adapter dialog was closed). Nothing is recorded yet. */
export function trackEvent(_code: string): void {}
