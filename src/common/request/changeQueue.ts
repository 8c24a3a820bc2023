import { explainLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';

/** The newest pending change for each key. */
const pendingChanges = new Map<string, Promise<unknown>>();

/**
 * Runs the changes with the same key one after the other, in the order of the calls. The loading box says that a change
 * is waiting.
 */
export function enqueueChange<T>(key: string, change: (hasWaited: boolean) => Promise<T>): Promise<T> {
  const previous = pendingChanges.get(key);
  if (previous) explainLoading()('正在等待上一次操作完成…');
  const changeAfterWait = () => change(true);
  const current = previous ? previous.then(changeAfterWait, changeAfterWait) : change(false);
  pendingChanges.set(key, current);

  const removeIfNewest = () => {
    if (pendingChanges.get(key) === current) pendingChanges.delete(key);
  };
  current.then(removeIfNewest, removeIfNewest);
  return current;
}
