import { createAtom, type IAtom } from 'mobx';
import { openStorage, type Storage } from '#native/storage.ts';
import { logException } from './logging/logException.ts';
import type { Model } from './models/model.ts';

let storage: Storage | undefined;

/**
 * Must have finished before any preference is used. Until then, reading returns default values and writing
 * does nothing.
 */
export async function openPreferences(): Promise<void> {
  storage = await openStorage();
}

/** 'phone' values stay on the phone, 'login' values are deleted when the user logs out. */
type Owner = 'phone' | 'login';

/**
 * A value stored on the phone. Components that read it are updated when it changes. Each area declares its
 * own preferences next to the code that uses them.
 */
interface Preference<T> {
  read(): T;
  save(value: NonNullable<T>): Promise<void>;
  remove(): Promise<void>;
}

const atoms = new Map<string, IAtom>();
/** Keys of the 'login' preferences declared by the code loaded so far. */
const declared = new Set<string>();

function preference<T>(
  key: string,
  owner: Owner,
  read: (text: string | null) => T,
  write: (value: NonNullable<T>) => string,
): Preference<T> {
  if (owner === 'login') declared.add(key);
  const atom = createAtom(key);
  atoms.set(key, atom);
  return {
    read() {
      atom.reportObserved();
      return read(storage?.get(key) ?? null);
    },
    async save(value) {
      if (owner === 'login') await markAsLogins(key);
      await storage?.set(key, write(value));
      atom.reportChanged();
    },
    remove: () => removePreferences([key]),
  };
}

export const textPreference = (key: string, owner: Owner): Preference<string> =>
  preference(key, owner, (text) => text ?? '', String);

export const flagPreference = (key: string, owner: Owner): Preference<boolean> =>
  preference(key, owner, (text) => text === 'true', String);

export const modelPreference = <T>(key: string, owner: Owner, model: Model<T>): Preference<T | null> =>
  preference<T | null>(
    key,
    owner,
    (text) => {
      try {
        return text ? model.read(JSON.parse(text)) : null;
      } catch (error) {
        // The value may have been written by an older version of the app. The data will be loaded again.
        logException(error);
        return null;
      }
    },
    (value) => JSON.stringify(model.write(value)),
  );

/**
 * Stores the keys of all values saved during this login. When it ends, the code that has declared them may
 * not be loaded.
 */
const loginKeys = 'loginKeys';

const readLoginKeys = (): string[] => storage?.get(loginKeys)?.split(' ') ?? [];

async function markAsLogins(key: string): Promise<void> {
  const keys = readLoginKeys();
  if (!keys.includes(key)) await storage?.set(loginKeys, [...new Set([...keys, ...declared])].join(' '));
}

/** Removes all 'login' values. The keys in `last` are removed last, in their order. */
export async function removeLoginPreferences(last: readonly string[]): Promise<void> {
  const others = new Set([...readLoginKeys(), ...declared].filter((key) => !last.includes(key)));
  await removePreferences([...others, ...last, loginKeys]);
}

/** Returns the keys of all stored values, including those of code that isn't loaded. */
export const preferenceKeys = (): string[] => storage?.keys() ?? [];

/**
 * Removes values by their keys. Observers are notified after all of them are gone, because each removal takes
 * time on phones.
 */
export async function removePreferences(keys: readonly string[]): Promise<void> {
  await Promise.all(keys.map((key) => storage?.remove(key)));
  for (const key of keys) atoms.get(key)?.reportChanged();
}
