import { onPhone } from './platform.ts';

/** Texts by key that survive restarts. Reads are at once, from memory; a write is kept when its promise ends. */
export interface Storage {
  get(key: string): string | null;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
  keys(): string[];
}

let opened: Promise<Storage> | undefined;

/** There is one for the whole app. */
export function openStorage(): Promise<Storage> {
  opened ??= onPhone ? openPhoneStorage() : Promise.resolve(openBrowserStorage());
  return opened;
}

/** Read anew each time: another tab may write too. What the browser refuses to keep lasts until the app closes. */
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

/** Tells when another tab of the browser has begun or ceased to keep a value; phones have no tabs. */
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

/** The phone's own preferences: a web view's storage may be emptied by the system when space is short. */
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
