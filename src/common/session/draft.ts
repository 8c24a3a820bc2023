import { removePreferences } from '#common/preferences.ts';
import { mainAccount } from './accounts.ts';

/** Under which the phone keeps what an applicant has entered for a site and not yet sent. */
export const draftKey = (): string => `siteRegistration_${mainAccount().bizAccountId}`;

/** It tells of an identity card: it may outlive a login that expires, but neither a sign-out nor the approval. */
export const removeDraft = (): Promise<void> => removePreferences([draftKey()]);
