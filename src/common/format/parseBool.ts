/** Reads the truth values of the services: true, 1, "1" or "true" in any case; null when it is none. */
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
