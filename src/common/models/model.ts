import { parseBool } from '#common/format/parseBool.ts';
import { appLog } from '#common/logging/appLog.ts';

/** How one JSON value is read and written. `read` throws on a value that it can't make sense of. */
export interface Codec<T> {
  read(value: unknown): T;
  /** What a record has in place of a value that makes no sense; without it, that counts as missing. */
  unreadable?: T;
  /** A record is of no use without a value that makes sense. */
  isRequired?: boolean;
  /** Absent where the value is its own JSON form. */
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
 * Declares a record of the services once: its type, its reader and its writer follow. The keys are written in
 * the order in which they stand here; keys that are not declared are dropped. A value that can't be read counts
 * as missing: one odd field must not hide all others.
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

/** A list can have thousands of records with the same fault. */
function logOnce(fault: string): void {
  if (logged.has(fault)) return;
  logged.add(fault);
  appLog(fault);
}

/** Services send numbers as texts and flags as 1; a missing value is null. */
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

/** A service that divides by zero sends "Infinity". */
function toNumber(value: unknown): number | null {
  const isNumber = typeof value === 'number' || (typeof value === 'string' && value.trim() !== '');
  return isNumber && Number.isFinite(Number(value)) ? Number(value) : null;
}

export const text = single('a text', toText);
/** An amount that can't be read isn't 0: it shows as "--", and so does a sum with it. */
export const number: Codec<number | null> = { ...single('a number', toNumber), unreadable: Number.NaN };
/** Fractions are cut off: "3.7" gives 3. */
export const integer = single('a whole number', (value) => {
  const result = toNumber(value);
  return result === null ? null : Math.trunc(result);
});
export const flag = single('true or false', parseBool);
/** Passed on unread. */
export const anything: Codec<unknown> = { read: (value) => value ?? null };

/** For texts that are put together with others: a missing one is "". */
export const textOrEmpty: Codec<string> = { read: (value) => text.read(value) ?? '' };

/** An id is a text, also where a service sends digits without quotes. */
export const id = text;

/** The value must be there and make sense. Empty texts are there; a missing list makes sense: it is empty. */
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

/** For a record inside another, or a list of which it matters whether it is there: a missing one is null. */
export function nullable<T>(codec: Codec<T>): Codec<T | null> {
  return { ...codec, read: (value) => (value == null ? null : codec.read(value)) } as Codec<T | null>;
}

/** A record of which a missing one is known to have no values. */
export const orEmpty = <T>(codec: Model<T>): Model<T> => ({
  ...codec,
  read: (value) => codec.read(value ?? {}),
});

/** Those that can be read. */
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
 * Services leave out empty lists. Entries that can't be read are left out, too; a list of nothing else isn't an empty
 * one.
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
