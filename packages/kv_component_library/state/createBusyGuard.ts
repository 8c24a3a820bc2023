import { showToast } from '#kv_component_library/overlays/toast.tsx';

/**
 * A lock for what must not be done twice: while an action runs, a further one is left out and answers undefined.
 * The loading box doesn't do for that: the user can take it away before the answer comes. Actions on different
 * things (orders, people) don't wait for each other.
 */
export function createBusyGuard() {
  const running = new Set<unknown>();
  return async <T>(action: () => Promise<T>, key?: unknown): Promise<T | undefined> => {
    if (running.has(key)) {
      showToast('正在处理，请稍候');
      return undefined;
    }
    running.add(key);
    try {
      return await action();
    } finally {
      running.delete(key);
    }
  };
}
