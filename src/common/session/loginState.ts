import { flagPreference, removeLoginPreferences, textPreference } from '#common/preferences.ts';

const token = textPreference('trovik_token', 'login');

/** A user is logged in if there is a token. */
export const readToken = token.read;
export const saveToken = token.save;
export const isLoggedIn = (): boolean => readToken() !== '';

/**
 * Removes everything stored by the login. The token is one of the last values, so the user counts as logged
 * in until almost the end.
 */
export const clearSessionPreferences = (): Promise<void> =>
  removeLoginPreferences(['trovik_token', '_mainAccount', '_currentAccount']);

/** These settings are kept after a logout. */
export const acceptedPrivacy = flagPreference('showPrivacy', 'phone');
export const seenSplashGuide = flagPreference('checkSplash', 'phone');
