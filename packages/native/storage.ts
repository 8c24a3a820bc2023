import { onPhone } from './platform.ts';

/**
 * Key-value storage for strings that survives restarts. Reading is synchronous and uses a copy in memory. A
 * value is saved when the promise of `set` resolves.
 */
export interface Storage {
  get(key: string): string | null;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): string[];
}

let opened: Promise<Storage> | undefined;

/** Returns the storage, which is shared by the whole app. */
export function openStorage(): Promise<Storage> {
  opened ??= onPhone ? openPhoneStorage() : Promise.resolve(openBrowserStorage());
  return opened;
}

/**
 * Reads the browser's storage each time, because another tab may have changed it. Values that the browser
 * refuses to store are kept in memory until the app closes.
 */
function openBrowserStorage(): Storage {
  const fallback = inMemory(new Map());
  const attempt = <T>(action: () => T): T | null => {
    try {
      return action();
    } catch {
      return null;
    }
  };
  return {
    get: (key) => fallback.get(key) ?? attempt(() => localStorage.getItem(key)),
    async set(key, value) {
      await fallback.remove(key);
      const isStored = attempt(() => {
        localStorage.setItem(key, value);
        return true;
      });
      if (!isStored) await fallback.set(key, value);
    },
    async remove(key) {
      await fallback.remove(key);
      attempt(() => localStorage.removeItem(key));
    },
    keys: () => [...new Set([...fallback.keys(), ...(attempt(() => Object.keys(localStorage)) ?? [])])],
  };
}

/**
 * Calls back when another browser tab has added or removed the value. Not called when an existing value
 * changes. Phones have no tabs.
 */
export function watchOtherTabs(key: string, onChange: () => void): void {
  addEventListener('storage', (event) => {
    if (event.key === key && !(event.oldValue && event.newValue)) onChange();
  });
}

function inMemory(values: Map<string, string>): Storage {
  return {
    get: (key) => values.get(key) ?? null,
    set: async (key, value) => void values.set(key, value),
    remove: async (key) => void values.delete(key),
    keys: () => [...values.keys()],
  };
}

/** Uses the phone's preferences, because the system may delete a web view's storage when space is low. */
async function openPhoneStorage(): Promise<Storage> {
  const { Preferences } = await import('@capacitor/preferences');
  const { keys } = await Preferences.keys();
  const values = new Map<string, string>();
  await Promise.all(
    keys.map(async (key) => {
      const { value } = await Preferences.get({ key });
      if (value !== null) values.set(key, value);
    }),
  );
  const memory = inMemory(values);
  return {
    get: memory.get,
    keys: memory.keys,
    async set(key, value) {
      await memory.set(key, value);
      await Preferences.set({ key, value });
    },
    async remove(key) {
      await memory.remove(key);
      await Preferences.remove({ key });
    },
  };
}
