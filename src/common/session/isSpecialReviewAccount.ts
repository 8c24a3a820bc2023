import { settings } from '#common/settings.ts';
import { currentAccount } from './accounts.ts';

/** The app stores' reviewers sign in with it; they must see the version that they were given. */
export const isSpecialReviewAccount = (): boolean =>
  settings.environment === 1 && currentAccount().accountName === settings.reviewAccount;
