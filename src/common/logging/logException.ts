import { settings } from '#common/settings.ts';
import { maskSecrets, textOf } from './maskSecrets.ts';

/** Logs an exception. For `catch` blocks that continue with a default value. Production builds print nothing. */
export function logException(error: unknown): void {
  if (settings.environment === 1) return;
  console.error(`Error: ${Object(error).constructor?.name} ${textOf(maskSecrets(error))}`.trim());
}
