import { preferenceKeys, removePreferences } from '#common/preferences.ts';
import { currentAccount } from './accounts.ts';

/** Returns the storage key for the unsent input of a form. */
export const draftKey = (form: string): string => `${form}_${currentAccount().bizAccountId}`;

export const registrationForm = 'siteRegistration';

/**
 * Deletes all drafts. They contain identity cards and purchases, so they are kept when a login expires, but
 * not when the user logs out.
 */
export const removeDrafts = (): Promise<void> =>
  removePreferences(preferenceKeys().filter((key) => key.endsWith(draftKey(''))));
