import { flagPreference, removeLoginPreferences, textPreference } from '#common/preferences.ts';

const token = textPreference('trovik_token', 'login');

/** A user counts as logged in exactly while there is a token. */
export const readToken = token.read;
export const saveToken = token.save;
export const isLoggedIn = (): boolean => readToken() !== '';

/** Removes all that the login has stored: until nearly the end the user counts as logged in. */
export const clearSessionPreferences = (): Promise<void> =>
  removeLoginPreferences(['trovik_token', '_mainAccount', '_currentAccount']);

/** The user's own choices stay: consent, the guide they have seen. */
export const acceptedPrivacy = flagPreference('showPrivacy', 'phone');
export const seenSplashGuide = flagPreference('checkSplash', 'phone');
