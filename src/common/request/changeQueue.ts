const lines = new Map<string, Promise<unknown>>();

/** A change to this thing isn't known yet. */
export const isQueued = (thing: string): boolean => lines.has(thing);

/** Changes to one thing are made in the order in which the user wanted them: each waits until the one before is known. */
export function enqueueChange<T>(thing: string, change: (hasWaited: boolean) => Promise<T>): Promise<T> {
  const next = () => change(true);
  const own = lines.get(thing)?.then(next, next) ?? change(false);
  lines.set(thing, own);
  const leave = () => {
    if (lines.get(thing) === own) lines.delete(thing);
  };
  own.then(leave, leave);
  return own;
}
