import { DomainName } from '#common/environment.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { path } from '#common/request/HttpClient.ts';
import type { AppliedCheck, ChangeOutcome } from '#common/request/pollUntilKnown.ts';
import type { ApiResponse } from '#common/request/request.ts';
import { postChange, putRequest } from '#common/request/request.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { fetchAccountSceneInfo, hasTradePassword } from '#common/session/accountSceneInfo.ts';
import { currentAccount, mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import type { SmsType } from '#common/sms/sendSmsCode.ts';
import { fetchSceneInfo, LoginType, requestPhoneLogin } from '#pages/account/api.ts';

const service = DomainName.userCenter;

/**
 * Checks a new password by trying it. Skips the attempts between the first and the last, because the service locks the
 * account after a few wrong passwords. Other errors ("操作频繁") tell nothing about the password.
 */
const checkByTrying =
  (tryPassword: () => Promise<ApiResponse<unknown> | null>): AppliedCheck =>
  async (attempt) => {
    if (attempt === 'next') return 'unknown';
    const response = await tryPassword();
    if (response?.ok) return 'applied';
    const isWrongPassword = response?.message.includes('密码');
    return isWrongPassword ? 'notApplied' : 'unknown';
  };

/** An SMS code with the phone number and the purpose for which it was sent. */
interface SmsProof {
  telephone: string;
  code: string;
  businessType: SmsType;
}

export interface LoginPasswordChange extends SmsProof {
  password: string;
  /** Used instead of the SMS code to prove the user's identity. */
  oldPassword?: string;
  /** By default, only the number 0 means success. */
  success?: 0 | '0';
}

export function editLoginPassword({
  password,
  oldPassword,
  telephone,
  code,
  businessType,
  success = 0,
}: LoginPasswordChange) {
  const { businessAppId: appId, scenesId, scope } = settings;
  return putRequest(
    '/adapter/v3/user/edit/password',
    {
      // "" if the user has forgotten the password and isn't logged in. The service then identifies the
      // account by its phone number.
      accountId: currentAccount().accountId,
      accountName: telephone,
      oldPassword: oldPassword ?? null,
      password,
      scenesId,
      scope,
      smsInfo: { appId, businessType, code, delFlag: 1, telephone },
      type: oldPassword ? 2 : 1,
    },
    {
      service,
      success,
      invalidates: 'account',
      checkApplied: checkByTrying(() => requestPhoneLogin(LoginType.password, telephone, { password })),
    },
  );
}

const tradePasswordPath = '/adapter/v1/user/account/tradePassword';

/** Sets the trade password. There is one for the site's money: that of the owner, whoever is logged in. */
export function setTradePassword(tradePassword: string, proof: SmsProof) {
  const checkAny = fetchAndCheck(fetchSceneInfo, hasTradePassword);
  const checkThisOne = checkByTrying(() => checkTradePassword(tradePassword));
  let thisOutcome: ChangeOutcome = 'unknown';
  return postChange(tradePasswordPath, tradePasswordBody({ tradePassword }, proof), {
    service,
    success: 0,
    invalidates: 'account',
    checkApplied: async (attempt) => {
      const anyOutcome = await checkAny(attempt);
      if (anyOutcome !== 'applied') return anyOutcome;
      // The existing password may come from an earlier attempt, so try the new one. Stop once the result is known,
      // because the service locks the account after a few wrong passwords.
      if (thisOutcome === 'unknown') thisOutcome = await withoutErrorToast(() => checkThisOne('last'));
      return thisOutcome;
    },
  });
}

export const changeTradePassword = (newTradePassword: string, proof: SmsProof) =>
  putRequest(tradePasswordPath, tradePasswordBody({ newTradePassword }, proof), {
    service,
    success: 0,
    invalidates: 'account',
    checkApplied: checkByTrying(() => checkTradePassword(newTradePassword)),
  });

function tradePasswordBody(password: Record<string, string>, { telephone, code, businessType }: SmsProof) {
  const { businessAppId: appId, scenesId } = settings;
  const smsInfo = { appId, businessType, code, telephone };
  return { accountId: mainAccount().accountId, ...password, scenesId, smsInfo };
}

/** Never sent twice, because the service may count wrong passwords. */
export const checkTradePassword = (tradePassword: string) =>
  postChange(
    '/adapter/v1/user/account/checkTradePassword',
    { accountId: mainAccount().accountId, scenesId: settings.scenesId, tradePassword },
    { service, isPartOfChange: true, checkApplied: null, invalidates: null },
  );

/** Changes the phone number of an account, which is also its login name. The account is logged out. */
export const editAccountPhone = (accountId: string, newAccountName: string) =>
  postChange(
    path`/adapter/v1/user/edit/${accountId}`,
    { isLogout: true, newAccountName, scenesId: settings.scenesId },
    {
      service,
      invalidates: 'account',
      checkApplied: fetchAndCheck(
        // Sent without the token, because the login may have ended.
        () => fetchAccountSceneInfo(newAccountName, ''),
        (account) => account?.accountId === accountId,
      ),
    },
  );
