import { parseBool } from '#common/format/parseBool.ts';
import { appLog } from '#common/logging/appLog.ts';

/** Reads and writes one JSON value. `read` throws if the value is invalid. */
export interface Codec<T> {
  read(value: unknown): T;
  /** Replaces an invalid value in a record. By default, null. */
  unreadable?: T;
  /** If true, a record with a missing or invalid value can't be read at all. */
  isRequired?: boolean;
  /** Not needed if the value is written as it is. */
  write?(value: T): unknown;
}

export type Infer<K> = K extends Codec<infer T> ? T : never;

type Fields = Record<string, Codec<unknown>>;
type Shape<F extends Fields> = { -readonly [K in keyof F]: Infer<F[K]> };

export interface Model<T> extends Codec<T> {
  read(value: unknown): T;
  write(value: T): Record<string, unknown>;
}

/**
 * Declares a record of a service: its type, `read` and `write` follow from the fields. Fields are written in
 * the order of their declaration, and undeclared ones are dropped. An invalid value counts as missing, so
 * that one wrong field doesn't hide the others.
 */
export function model<F extends Fields>(name: string, fields: F): Model<Shape<F>> {
  const keys = Object.keys(fields) as (keyof F & string)[];
  return {
    read(value) {
      if (!isRecord(value)) throw new TypeError(`${name}: an object was expected, not ${describe(value)}`);
      const record: Record<string, unknown> = {};
      for (const key of keys) {
        const codec = fields[key] as Codec<unknown>;
        try {
          record[key] = codec.read(value[key]);
        } catch (error) {
          const fault = `${name}.${key}: ${(error as Error).message}`;
          if (codec.isRequired) throw new TypeError(fault);
          logOnce(fault);
          record[key] = 'unreadable' in codec ? codec.unreadable : codec.read(null);
        }
      }
      return record as Shape<F>;
    },
    write(record) {
      const json: Record<string, unknown> = {};
      for (const key of keys) {
        const value = record[key];
        const { write } = fields[key] as Codec<unknown>;
        json[key] = value != null && write ? write(value) : value;
      }
      return json;
    },
  };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const describe = (value: unknown): string =>
  value === null ? 'null' : Array.isArray(value) ? 'a list' : `a ${typeof value}`;

const logged = new Set<string>();

/** Logs each error once, because a list can contain thousands of records with the same one. */
function logOnce(fault: string): void {
  if (logged.has(fault)) return;
  logged.add(fault);
  appLog(fault);
}

/**
 * Accepts all forms in which services send a value, for example numbers as strings and booleans as 1. A
 * missing value becomes null.
 */
function single<T>(name: string, convert: (value: unknown) => T | null): Codec<T | null> {
  return {
    read(value) {
      if (value == null) return null;
      const result = convert(value);
      if (result === null) throw new TypeError(`${name} was expected, not ${describe(value)}`);
      return result;
    },
  };
}

const toText = (value: unknown) => (typeof value === 'object' ? null : String(value));

/** Rejects "Infinity", which a service sends after a division by zero. */
function toNumber(value: unknown): number | null {
  const isNumber = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  return isNumber && Number.isFinite(Number(value)) ? Number(value) : null;
}

export const text = single('a text', toText);
/** An invalid number becomes NaN instead of 0. It is shown as "--", and so is a sum that contains it. */
export const number: Codec<number | null> = { ...single('a number', toNumber), unreadable: Number.NaN };
/** Removes decimals: "3.7" becomes 3. */
export const integer = single('a whole number', (value) => {
  const result = toNumber(value);
  return result === null ? null : Math.trunc(result);
});
export const flag = single('true or false', parseBool);
/** Returns the value unchanged. */
export const anything: Codec<unknown> = { read: (value) => value ?? null };

/** For texts that are combined with others. A missing one becomes "". */
export const textOrEmpty: Codec<string> = { read: (value) => text.read(value) ?? '' };

/** Ids are strings, even if a service sends them as numbers. */
export const id = text;

/**
 * Rejects a missing or invalid value. An empty string is accepted, and so is a missing list, which counts as
 * empty.
 */
export function required<T>(codec: Codec<T>): Codec<NonNullable<T>> {
  return {
    isRequired: true,
    write: codec.write,
    read(value) {
      const result = codec.read(value);
      if (result == null) throw new TypeError('the value is missing');
      return result;
    },
  } as Codec<NonNullable<T>>;
}

/**
 * For records inside another record, and for lists if it matters whether they exist. A missing value becomes
 * null.
 */
export function nullable<T>(codec: Codec<T>): Codec<T | null> {
  return { ...codec, read: (value) => (value == null ? null : codec.read(value)) } as Codec<T | null>;
}

/** Reads a missing record as an empty one. Use it only where the service omits records that have no values. */
export const orEmpty = <T>(codec: Model<T>): Model<T> => ({
  ...codec,
  read: (value) => codec.read(value ?? {}),
});

/** Returns the entries that can be read. */
export const readValidItems = <T>(codec: Codec<T>, values: readonly unknown[]): T[] =>
  values.flatMap((value) => {
    try {
      return [codec.read(value)];
    } catch (error) {
      logOnce((error as Error).message);
      return [];
    }
  });

/**
 * A missing list is read as an empty one, because services omit empty lists. Entries that can't be read are
 * left out. If none can be read, the whole list counts as invalid.
 */
export function listOf<T>(codec: Codec<T>): Codec<T[]> {
  return {
    read(value) {
      if (value == null) return [];
      if (!Array.isArray(value)) throw new TypeError(`a list was expected, not ${describe(value)}`);
      const readable = readValidItems(codec, value);
      if (value.length && !readable.length) throw new TypeError('no entry of the list can be read');
      return readable;
    },
    write: (list) => list.map((element) => (codec.write ? codec.write(element) : element)),
  };
}
