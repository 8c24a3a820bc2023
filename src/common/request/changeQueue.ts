/** The newest pending change for each key. */
const pendingChanges = new Map<string, Promise<unknown>>();

export const hasPendingChange = (key: string): boolean => pendingChanges.has(key);

/** Runs the changes with the same key one after the other, in the order of the calls. */
export function enqueueChange<T>(key: string, change: (hasWaited: boolean) => Promise<T>): Promise<T> {
  const previous = pendingChanges.get(key);
  const changeAfterWait = () => change(true);
  const current = previous ? previous.then(changeAfterWait, changeAfterWait) : change(false);
  pendingChanges.set(key, current);

  const removeIfNewest = () => {
    if (pendingChanges.get(key) === current) pendingChanges.delete(key);
  };
  current.then(removeIfNewest, removeIfNewest);
  return current;
}
