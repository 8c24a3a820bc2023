import { parseBool } from '#common/format/parseBool.ts';
import { appLog } from '#common/logging/appLog.ts';
import type { Kind } from './model.ts';

/*
 * Kinds for answers whose values come in any form: numbers as texts, flags as "1". What can't be read gives
 * the default and a line in the log, never an error.
 */

function lenient<T>(name: string, fallback: T, convert: (value: unknown) => T): Kind<T> {
  return {
    read(value) {
      if (value == null) return fallback;
      try {
        return convert(value);
      } catch (error) {
        appLog(`${name}: ${error}`);
        return fallback;
      }
    },
  };
}

export const looseText = lenient('text', '', String);

export const looseFlag = lenient('flag', null, parseBool);

/** Fractions are cut off: "3.7" gives 3. */
export const looseInteger = lenient<number | null>('integer', null, (value) => {
  const number = Math.trunc(toNumber(value));
  return Number.isNaN(number) ? null : number;
});

export const looseNumber = lenient<number | null>('number', null, (value) => {
  const number = toNumber(value);
  if (Number.isNaN(number)) throw new TypeError(`"${value}" is no number`);
  return number;
});

const toNumber = (value: unknown) => (String(value).trim() === '' ? Number.NaN : Number(value));
