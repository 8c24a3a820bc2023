import { currentAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';

const words = { 1: 'prod', 2: 'test', 3: 'dev', 4: 'pre' };

/** Under which the messaging service knows the signed-in user. */
export const imUserTag = (): string =>
  `${words[settings.environment]}_${currentAccount().bizAccountId}_${settings.imUserSuffix}`;
