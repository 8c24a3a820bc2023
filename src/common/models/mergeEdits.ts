import { compareStructural } from 'mobx';

interface Edits<T> {
  edited: T;
  /** What the form has shown, and all that it has tried to store: who types an old value again means it. */
  previousVersions: readonly T[];
  /** The record as it was read for the form, where that has shown it otherwise. */
  stored?: T;
  /** Keys that make no sense alone: where one was touched, all were. */
  fieldGroups?: readonly (readonly (keyof T)[])[];
}

/** For services that want a whole record: what the user hasn't touched stays as others have left it meanwhile. */
export function mergeEdits<T extends object>(
  newest: T,
  { edited, previousVersions, stored = previousVersions[0], fieldGroups = [] }: Edits<T>,
): T {
  const isEdited = (key: keyof T) =>
    previousVersions.some((version) => !compareStructural(version[key], edited[key]));
  const isChangedByOthers = (key: keyof T) =>
    hasValue(newest[key]) && !compareStructural(newest[key], stored?.[key]);
  const result = { ...edited };
  for (const key of Object.keys(edited) as (keyof T)[]) {
    const group = fieldGroups.find((fields) => fields.includes(key)) ?? [key];
    if (group.some(isEdited)) continue;
    // Words take the place of pictures, though nothing says that those are gone.
    const isReplaced = group.some((field) => isChangedByOthers(field) && !hasValue(edited[field]));
    if (isChangedByOthers(key) || isReplaced) result[key] = newest[key];
  }
  return result;
}

/** Services leave keys out: what they don't tell hasn't been taken away. */
const hasValue = (value: unknown): boolean =>
  Array.isArray(value) ? value.length > 0 : value != null && value !== '' && !Number.isNaN(value);
