import { findPlugin, onPhone } from '#native/platform.ts';
import type { MessagingService } from './MessagingService.ts';

/**
 * Returns undefined on phones if the app was built without the vendor's SDK, and in browsers outside of
 * development.
 */
export async function findMessagingService(platformAddress: string): Promise<MessagingService | undefined> {
  if (onPhone || import.meta.env.VITE_ENVIRONMENT !== '3') return findPlugin<MessagingService>('Messaging');
  const { PlatformMessaging } = await import('./PlatformMessaging.ts');
  return new PlatformMessaging(platformAddress);
}
