import { flagPreference, removePreferences, textPreference } from '#common/preferences.ts';

const token = textPreference('trovik_token');

/** A user counts as logged in exactly while there is a token. */
export const readToken = token.read;
export const saveToken = token.save;
export const isLoggedIn = (): boolean => readToken() !== '';

/** All that belongs to one login, in the order of removal: the user counts as logged in until nearly the end. */
const loginStateKeys = [
  'authLoginInfo',
  'accountSceneInfo',
  'loginInfo',
  'loginImInfo',
  'isLoginIm',
  'siteInfo',
  'sensitiveWords',
  '_userPhone',
  '_toNext',
  'customerId',
  'userNameString',
  'userId',
  '_idCertify',
  '_driverCertify',
  'userBasicInfo',
  'digitalAccountId',
  '_lastVersion',
  'trovik_token',
  '_mainAccount',
  '_currentAccount',
];

export const clearSessionPreferences = (): Promise<void> => removePreferences(loginStateKeys);

/** The user's own choices stay: consent, the guide they have seen. */
export const acceptedPrivacy = flagPreference('showPrivacy');
export const seenSplashGuide = flagPreference('checkSplash');
