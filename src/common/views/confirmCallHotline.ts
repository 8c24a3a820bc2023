import { settings } from '#common/settings.ts';
import { showContactDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { dial } from '#native/dial.ts';

/** Shows the phone number of the platform's customer service. A tap on it opens the dialler. */
export async function confirmCallHotline(opener: Opener, message?: string, title?: string): Promise<void> {
  if (await showContactDialog(opener, { title, message, buttonText: settings.hotline }))
    dial(settings.hotline);
}
