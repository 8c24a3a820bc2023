import { textPreference } from '#common/preferences.ts';

/** The name under which the site's people buy and withdraw: that of the site's contact. */
export const userName = textPreference('userNameString', 'login');
