import { onPhone } from './platform.ts';

/** Texts by key that survive restarts. Reads are at once, from memory; a write is kept when its promise ends. */
export interface Storage {
  get(key: string): string | null;
  set(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}

export async function openStorage(): Promise<Storage> {
  if (onPhone) return openPhoneStorage();
  return {
    get: (key) => localStorage.getItem(key),
    set: async (key, value) => localStorage.setItem(key, value),
    remove: async (key) => localStorage.removeItem(key),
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
  return {
    get: (key) => values.get(key) ?? null,
    set(key, value) {
      values.set(key, value);
      return Preferences.set({ key, value });
    },
    remove(key) {
      values.delete(key);
      return Preferences.remove({ key });
    },
  };
}
