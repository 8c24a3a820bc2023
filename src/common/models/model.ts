/** How one JSON value is read and written. `read` throws on a value of another kind. */
export interface Kind<T> {
  read(value: unknown): T;
  /** Absent where the value is its own JSON form. */
  write?(value: T): unknown;
  /** Null is written by leaving the key out. */
  omitsNull?: boolean;
}

export type Of<K> = K extends Kind<infer T> ? T : never;

type Fields = Record<string, Kind<unknown>>;
type Shape<F extends Fields> = { -readonly [K in keyof F]: Of<F[K]> };

export interface Model<T> extends Kind<T> {
  read(value: unknown): T;
  write(value: T): Record<string, unknown>;
}

/**
 * Declares a record of the services once: its type, its reader and its writer follow. The keys are written in
 * the order in which they stand here; keys that are not declared are dropped.
 */
export function model<F extends Fields>(name: string, fields: F): Model<Shape<F>> {
  const keys = Object.keys(fields) as (keyof F & string)[];
  return {
    read(value) {
      if (!isRecord(value)) throw new TypeError(`${name}: an object was expected, not ${describe(value)}`);
      const record: Record<string, unknown> = {};
      for (const key of keys) {
        try {
          record[key] = fields[key]?.read(value[key]);
        } catch (error) {
          throw new TypeError(`${name}.${key}: ${(error as Error).message}`);
        }
      }
      return record as Shape<F>;
    },
    write(record) {
      const json: Record<string, unknown> = {};
      for (const key of keys) {
        const value = record[key];
        const { write, omitsNull } = fields[key] as Kind<unknown>;
        if (value != null || !omitsNull) json[key] = value != null && write ? write(value) : value;
      }
      return json;
    },
  };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const describe = (value: unknown): string =>
  value === null ? 'null' : Array.isArray(value) ? 'a list' : `a ${typeof value}`;

/** A value of exactly this kind; a missing one is null. */
function strict<T>(name: string, matches: (value: unknown) => value is T): Kind<T | null> {
  return {
    read(value) {
      if (value == null) return null;
      if (matches(value)) return value;
      throw new TypeError(`${name} was expected, not ${describe(value)}`);
    },
  };
}

export const text = strict('a text', (value) => typeof value === 'string');
export const number = strict('a number', (value) => typeof value === 'number');
export const integer = strict('a whole number', (value): value is number => Number.isInteger(value));
export const flag = strict('true or false', (value) => typeof value === 'boolean');
/** Passed on unread. */
export const anything: Kind<unknown> = { read: (value) => value ?? null };

/** An id is a text, also where a service sends digits without quotes. */
export const id: Kind<string | null> = { read: (value) => (value == null ? null : String(value)) };

/** The value must be there. */
export function required<T>(kind: Kind<T>): Kind<NonNullable<T>> {
  return {
    ...kind,
    read(value) {
      const result = kind.read(value);
      if (result == null) throw new TypeError('the value is missing');
      return result;
    },
  } as Kind<NonNullable<T>>;
}

/** Services take a null for a value here; a missing key they leave alone. */
export const omittingNull = <T>(kind: Kind<T>): Kind<T> => ({ ...kind, omitsNull: true });

/** A record inside another; a missing one is null. */
export function nested<T>(kind: Kind<T>): Kind<T | null> {
  return { ...kind, read: (value) => (value == null ? null : kind.read(value)) } as Kind<T | null>;
}

/** A missing list is null. */
export function listOf<T>(kind: Kind<T>): Kind<T[] | null> {
  return {
    read(value) {
      if (value == null) return null;
      if (!Array.isArray(value)) throw new TypeError(`a list was expected, not ${describe(value)}`);
      return value.map((element) => kind.read(element));
    },
    write: (list) => list?.map((element) => (kind.write ? kind.write(element) : element)),
  };
}
