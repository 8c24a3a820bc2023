import { accepted } from '#common/request/accepted.ts';
import { accountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { editLoginPassword, type LoginPasswordChange } from './api.ts';

/** Answers whether the account has its new password; if not, the user has been told why. */
export async function saveLoginPassword(change: LoginPasswordChange, fallback?: string): Promise<boolean> {
  if (!accepted(await editLoginPassword(change), fallback)) return false;
  const info = accountSceneInfo.read();
  if (info) await accountSceneInfo.save({ ...info, haveScenesPassword: 1, isDefaultPassword: 0 });
  return true;
}
