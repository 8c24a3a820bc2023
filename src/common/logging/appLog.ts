import { settings } from '#common/settings.ts';
import { maskSecrets, textOf } from './maskSecrets.ts';
import { whenFree } from './whenFree.ts';

/** A trace line for developers; production builds stay silent. */
export function appLog(value: unknown): void {
  if (settings.environment === 1) return;
  whenFree(() => console.debug(`| trovik | ${textOf(maskSecrets(value))}`));
}
