import { settings } from '#common/settings.ts';
import { maskSecrets, textOf } from './maskSecrets.ts';
import { whenFree } from './whenFree.ts';

/** Prints a debug message to the console. Production builds print nothing. */
export function appLog(value: unknown): void {
  if (settings.environment === 1) return;
  whenFree(() => console.debug(`| trovik | ${textOf(maskSecrets(value))}`));
}
