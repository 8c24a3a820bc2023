import type { AccountSceneInfo } from '#common/session/accountSceneInfo.ts';

/** Whether the account that this tells of has a trade password. */
export const hasTradePassword = (info: AccountSceneInfo | null): boolean =>
  info?.haveScenesTradePassword === 1;

/** How a user proves who they are before they get a new login password. */
export type LoginPwdSetType = 'sms' | 'oldPwd';
