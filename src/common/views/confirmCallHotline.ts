import { settings } from '#common/settings.ts';
import { showContactDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { dial } from '#native/dial.ts';

/** Offers the platform's customer service; a tap on its number starts the dialler. */
export async function confirmCallHotline(message?: string): Promise<void> {
  if (await showContactDialog({ message, buttonText: settings.hotline })) dial(settings.hotline);
}
