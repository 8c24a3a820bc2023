import { settings } from '#common/settings.ts';
import { showContactDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { dial } from '#native/dial.ts';

/** Offers the platform's customer service; a tap on its number starts the dialler. */
export async function confirmCallHotline(opener: Opener, message?: string, title?: string): Promise<void> {
  if (await showContactDialog(opener, { title, message, buttonText: settings.hotline }))
    dial(settings.hotline);
}
