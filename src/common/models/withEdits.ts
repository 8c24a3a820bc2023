import { compareStructural } from 'mobx';

interface Edits<T> {
  edited: T;
  /** What the form has shown, and all that it has tried to store: who types an old value again means it. */
  before: readonly T[];
  /** Keys that make no sense alone: where one was touched, all were. */
  together?: readonly (readonly (keyof T)[])[];
}

/** For services that want a whole record: what the user hasn't touched stays as others have left it meanwhile. */
export function withEdits<T extends object>(newest: T, { edited, before, together = [] }: Edits<T>): T {
  const isTouched = (key: keyof T) => before.some((one) => !compareStructural(one[key], edited[key]));
  const result = { ...newest };
  for (const key of Object.keys(edited) as (keyof T)[]) {
    const keys = together.find((some) => some.includes(key)) ?? [key];
    if (keys.some(isTouched)) result[key] = edited[key];
  }
  return result;
}
