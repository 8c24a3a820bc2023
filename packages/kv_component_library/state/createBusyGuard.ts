import { showToast } from '#kv_component_library/overlays/toast.tsx';

/**
 * A lock for what must not be done twice: while an action runs, a further one is left out and answers undefined.
 * The loading box doesn't do for that: the user can take it away before the answer comes. Actions on different
 * things (orders, people) don't wait for each other.
 */
export function createBusyGuard() {
  const underway = new Set<unknown>();
  return async <T>(action: () => Promise<T>, thing?: unknown): Promise<T | undefined> => {
    if (underway.has(thing)) {
      showToast('正在处理，请稍候');
      return undefined;
    }
    underway.add(thing);
    try {
      return await action();
    } finally {
      underway.delete(thing);
    }
  };
}
