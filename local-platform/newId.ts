import { randomBytes } from 'node:crypto';

/** An id as the platform gives them: 19 digits, too many for a JavaScript number. */
export function newId(): string {
  return String(10n ** 18n + (randomBytes(8).readBigUInt64BE() % (8n * 10n ** 18n)));
}
