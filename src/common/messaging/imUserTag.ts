import { currentAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';

const words = { 1: 'prod', 2: 'test', 3: 'dev', 4: 'pre' };

/** Returns the id of the signed-in user in the messaging service. */
export const imUserTag = (): string =>
  `${words[settings.environment]}_${currentAccount().bizAccountId}_${settings.imUserSuffix}`;
