import { DomainName } from '#common/environment.ts';
import { path } from '#common/request/HttpClient.ts';
import { postRequest, putRequest } from '#common/request/request.ts';
import { fetchAccountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { currentAccount, mainAccount } from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import type { SmsType } from '#common/sms/sendSmsCode.ts';
import { LoginType, requestPhoneLogin } from '#pages/account/api.ts';

const service = DomainName.userCenter;

/** An SMS code with what it was sent for. */
interface SmsProof {
  telephone: string;
  code: string;
  businessType: SmsType;
}

export interface LoginPasswordChange extends SmsProof {
  password: string;
  /** Proves the user in place of the SMS code. */
  oldPassword?: string;
}

export function editLoginPassword({
  password,
  oldPassword,
  telephone,
  code,
  businessType,
}: LoginPasswordChange) {
  const { businessAppId: appId, scenesId, scope } = settings;
  return putRequest(
    '/adapter/v3/user/edit/password',
    {
      // "" for who has forgotten the password: the phone number tells whose it is.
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
      success: 0,
      async isDone() {
        const login = await requestPhoneLogin(LoginType.password, telephone, { password });
        return login?.ok ?? null;
      },
    },
  );
}

const tradePasswordPath = '/adapter/v1/user/account/tradePassword';

/** The site's money has one trade password: the owner's, whoever is signed in. */
export const setTradePassword = (tradePassword: string, proof: SmsProof) =>
  postRequest(tradePasswordPath, tradePasswordBody({ tradePassword }, proof), {
    service,
    success: 0,
    isDone: () => isTradePassword(tradePassword),
  });

export const changeTradePassword = (newTradePassword: string, proof: SmsProof) =>
  putRequest(tradePasswordPath, tradePasswordBody({ newTradePassword }, proof), {
    service,
    success: 0,
    isDone: () => isTradePassword(newTradePassword),
  });

function tradePasswordBody(password: Record<string, string>, { telephone, code, businessType }: SmsProof) {
  const { businessAppId: appId, scenesId } = settings;
  const smsInfo = { appId, businessType, code, telephone };
  return { accountId: mainAccount().accountId, ...password, scenesId, smsInfo };
}

export const checkTradePassword = (tradePassword: string) =>
  postRequest(
    '/adapter/v1/user/account/checkTradePassword',
    { accountId: mainAccount().accountId, scenesId: settings.scenesId, tradePassword },
    { service },
  );

async function isTradePassword(tradePassword: string): Promise<boolean | null> {
  const answer = await checkTradePassword(tradePassword);
  return answer?.ok ?? null;
}

/** Gives the account another phone number, which is also its name; its login ends. */
export const editAccountPhone = (accountId: string, newAccountName: string) =>
  postRequest(
    path`/adapter/v1/user/edit/${accountId}`,
    { isLogout: true, newAccountName, scenesId: settings.scenesId },
    {
      service,
      async isDone() {
        // Asked without the login, which may have ended.
        const answer = await fetchAccountSceneInfo(newAccountName, '');
        return answer?.ok ? answer.data?.accountId === accountId : null;
      },
    },
  );
