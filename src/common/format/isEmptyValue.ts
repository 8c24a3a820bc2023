/**
 * Returns true for null, undefined, "", and empty arrays, collections and objects. Returns false for spaces
 * and 0.
 */
export function isEmptyValue(value: unknown): boolean {
  if (value == null || value === '') return true;
  if (typeof value !== 'object') return false;
  if (Symbol.iterator in value) return [...(value as Iterable<unknown>)].length === 0;
  return Object.getPrototypeOf(value) === Object.prototype && Object.keys(value).length === 0;
}
