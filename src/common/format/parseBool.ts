/**
 * Parses the boolean values that services send: true, 1, "1" or "true" in upper or lower case. Returns null
 * for other values.
 */
export function parseBool(value: unknown): boolean | null {
  if (typeof value === 'number') return value !== 0;
  switch (typeof value === 'string' ? value.toLowerCase() : value) {
    case true:
    case 'true':
    case '1':
      return true;
    case false:
    case 'false':
    case '0':
      return false;
    default:
      return null;
  }
}
