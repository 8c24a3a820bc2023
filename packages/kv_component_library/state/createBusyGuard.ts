import { showToast } from '#kv_component_library/overlays/toast.tsx';

/**
 * Creates a function that prevents double submission: while an action runs, further ones are ignored and
 * return undefined. The loading box isn't enough for this, because the user can close it before the response
 * arrives. Actions with different keys (orders, people) don't block each other.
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
