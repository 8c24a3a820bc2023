import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { type Answer, expiredCode } from './request.ts';

/**
 * Says why a service refuses, or else the fallback, until the user has read it; wherever they are. That a login has
 * expired is known already.
 */
export async function showRefusal(
  { code, message }: Answer<unknown>,
  fallback: string,
  about = '',
): Promise<void> {
  if (code !== expiredCode) await showTipDialog(appNavigator, about + (message || fallback));
}
