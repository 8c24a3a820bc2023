/** Where browsers tell when they have time, the page comes first: writing to the console takes longer than what it tells of. */
export const whenFree = globalThis.requestIdleCallback ?? ((write: () => void) => write());
