import { randomBytes } from 'node:crypto';

/** Returns an id like those of the platform: 19 digits, which is too much for a JavaScript number. */
export function newId(): string {
  return String(10n ** 18n + (randomBytes(8).readBigUInt64BE() % (8n * 10n ** 18n)));
}
