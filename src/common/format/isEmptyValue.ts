/** Nothing, "", or a list, collection or map without entries. Blanks and 0 are values. */
export function isEmptyValue(value: unknown): boolean {
  if (value == null || value === '') return true;
  if (typeof value !== 'object') return false;
  if (Symbol.iterator in value) return [...(value as Iterable<unknown>)].length === 0;
  return Object.getPrototypeOf(value) === Object.prototype && Object.keys(value).length === 0;
}
