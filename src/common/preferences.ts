import { createAtom, type IAtom } from 'mobx';
import { openStorage, type Storage } from '#native/storage.ts';
import { logException } from './logging/logException.ts';
import type { Model } from './models/model.ts';

let storage: Storage | undefined;

/** Must have ended before anything is read: until then each read gives its default and writes do nothing. */
export async function openPreferences(): Promise<void> {
  storage = await openStorage();
}

/** Whose a value is: the phone keeps it, or it goes with the login under which it was saved. */
type Owner = 'phone' | 'login';

/**
 * One value that the phone keeps; views that read it follow its changes. Each area declares its own beside the
 * code that uses them.
 */
interface Preference<T> {
  read(): T;
  save(value: NonNullable<T>): Promise<void>;
  remove(): Promise<void>;
}

const atoms = new Map<string, IAtom>();
/** What belongs to logins, of the code that has been loaded. */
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
        // An older version of the app may have written it; what is missing is loaded again.
        logException(error);
        return null;
      }
    },
    (value) => JSON.stringify(model.write(value)),
  );

/** Names what the present login has stored: the code that did so may not be loaded when the login ends. */
const loginKeys = 'loginKeys';

const readLoginKeys = (): string[] => storage?.get(loginKeys)?.split(' ') ?? [];

async function markAsLogins(key: string): Promise<void> {
  const keys = readLoginKeys();
  if (!keys.includes(key)) await storage?.set(loginKeys, [...new Set([...keys, ...declared])].join(' '));
}

/** Removes all that belongs to the login; the keys named here go last, in their order. */
export async function removeLoginPreferences(last: readonly string[]): Promise<void> {
  const others = new Set([...readLoginKeys(), ...declared].filter((key) => !last.includes(key)));
  await removePreferences([...others, ...last, loginKeys]);
}

/** Of all that is kept, also by code that isn't loaded. */
export const preferenceKeys = (): string[] => storage?.keys() ?? [];

/** For who knows a value only by its key. Who follows one of them finds all gone: phones take their time for each. */
export async function removePreferences(keys: readonly string[]): Promise<void> {
  await Promise.all(keys.map((key) => storage?.remove(key)));
  for (const key of keys) atoms.get(key)?.reportChanged();
}
