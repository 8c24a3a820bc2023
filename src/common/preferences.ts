import { createAtom, type IAtom } from 'mobx';
import { openStorage, type Storage } from '#native/storage.ts';
import { logException } from './logging/logException.ts';
import type { Model } from './models/model.ts';

let storage: Storage | undefined;

/** Must have ended before anything is read: until then each read gives its default and writes do nothing. */
export async function openPreferences(): Promise<void> {
  storage = await openStorage();
}

/**
 * One value that the phone keeps; views that read it follow its changes. Each area declares its own beside the
 * code that uses them.
 */
export interface Preference<T> {
  read(): T;
  save(value: NonNullable<T>): Promise<void>;
  remove(): Promise<void>;
}

const atoms = new Map<string, IAtom>();

function preference<T>(
  key: string,
  read: (text: string | null) => T,
  write: (value: NonNullable<T>) => string,
): Preference<T> {
  const atom = createAtom(key);
  atoms.set(key, atom);
  return {
    read() {
      atom.reportObserved();
      return read(storage?.get(key) ?? null);
    },
    async save(value) {
      await storage?.set(key, write(value));
      atom.reportChanged();
    },
    remove: () => removePreferences([key]),
  };
}

export const textPreference = (key: string): Preference<string> =>
  preference(key, (text) => text ?? '', String);

export const flagPreference = (key: string): Preference<boolean> =>
  preference(key, (text) => text === 'true', String);

export const modelPreference = <T>(key: string, model: Model<T>): Preference<T | null> =>
  preference<T | null>(
    key,
    (text) => {
      try {
        return text ? model.read(JSON.parse(text)) : null;
      } catch (error) {
        // An older version of the app may have written it; what is missing is loaded again.
        logException(error);
        return null;
      }
    },
    (value) => JSON.stringify(model.write(value)),
  );

/** One after the other, in the given order. */
export async function removePreferences(keys: readonly string[]): Promise<void> {
  for (const key of keys) {
    await storage?.remove(key);
    atoms.get(key)?.reportChanged();
  }
}
