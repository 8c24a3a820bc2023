import { settings } from '#common/settings.ts';
import { maskSecrets, textOf } from './maskSecrets.ts';

/** For `catch` blocks that go on with a default answer; production builds stay silent. */
export function logException(error: unknown): void {
  if (settings.environment === 1) return;
  console.error(`Error: ${Object(error).constructor?.name} ${textOf(maskSecrets(error))}`.trim());
}
