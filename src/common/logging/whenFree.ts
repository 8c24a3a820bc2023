/**
 * Runs a function when the browser is idle, or at once if the browser doesn't support that. Writing to the
 * console is slow and would delay rendering.
 */
export const whenFree = globalThis.requestIdleCallback ?? ((write: () => void) => write());
