import { compareStructural } from 'mobx';

interface Edits<T> {
  edited: T;
  /**
   * All versions of the record that the form has shown or tried to save. If the user changes a field back to
   * an older value, this also counts as an edit.
   */
  previousVersions: readonly T[];
  /** The record as it was loaded, if the form has shown it in a different way. */
  stored?: T;
  /** Fields that belong together. If the user has edited one of them, all count as edited. */
  fieldGroups?: readonly (readonly (keyof T)[])[];
}

/**
 * For services that only accept whole records: returns the user's version, with the fields that the user
 * hasn't edited taken from the newest version. So changes made by others are kept.
 */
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
    // If others have filled a field that was empty, take the whole group from them. For example, a text then
    // replaces pictures, although the service doesn't say that these were removed.
    const isReplaced = group.some((field) => isChangedByOthers(field) && !hasValue(edited[field]));
    if (isChangedByOthers(key) || isReplaced) result[key] = newest[key];
  }
  return result;
}

/** Services omit empty fields, so a missing value doesn't mean that somebody has removed it. */
const hasValue = (value: unknown): boolean =>
  Array.isArray(value) ? value.length > 0 : value != null && value !== '' && !Number.isNaN(value);
