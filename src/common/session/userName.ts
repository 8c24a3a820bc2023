import { textPreference } from '#common/preferences.ts';

/** Name of the site's contact person. It is used for purchases and withdrawals. */
export const userName = textPreference('userNameString', 'login');
