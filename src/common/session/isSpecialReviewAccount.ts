import { settings } from '#common/settings.ts';
import { currentAccount } from './accounts.ts';

/**
 * Whether the user is a reviewer of an app store. The app doesn't offer them updates, because they must test
 * the submitted version.
 */
export const isSpecialReviewAccount = (): boolean =>
  settings.environment === 1 && currentAccount().accountName === settings.reviewAccount;
