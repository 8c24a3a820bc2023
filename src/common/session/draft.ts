import { preferenceKeys, removePreferences } from '#common/preferences.ts';
import { currentAccount } from './accounts.ts';

/** Under which the phone keeps what somebody has entered in a form and not yet sent. */
export const draftKey = (form: string): string => `${form}_${currentAccount().bizAccountId}`;

export const registrationForm = 'siteRegistration';

/** Drafts tell of identity cards and purchases: they may outlive a login that expires, but no sign-out. */
export const removeDrafts = (): Promise<void> =>
  removePreferences(preferenceKeys().filter((key) => key.endsWith(draftKey(''))));
