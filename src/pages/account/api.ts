import { DomainName } from '#common/environment.ts';
import { listOf, required, text } from '#common/models/model.ts';
import { type ApiResponse, postChange, postRequest } from '#common/request/request.ts';
import { type AccountSceneInfo, fetchAccountSceneInfo } from '#common/session/accountSceneInfo.ts';
import {
  AccountBaseInfo,
  currentAccount,
  mainAccount,
  saveCurrentAccount,
  saveMainAccount,
} from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { LoginData } from './models.ts';

const requestLogin = (body: Record<string, unknown>) =>
  postRequest('/gas-station-bff/api/login', body, { service: DomainName.bffCenter, data: LoginData });

export const LoginType = { smsCode: 1, password: 2, oneTap: 3 } as const;

interface Proof {
  password?: string;
  code?: string;
  jsCode?: string;
}

export function requestPhoneLogin(
  loginType: (typeof LoginType)[keyof typeof LoginType],
  phone: string,
  { password, code, jsCode }: Proof,
) {
  const { userAppId, businessAppId, tenantId, scope, scenesId } = settings;
  return requestLogin({
    loginType,
    accountName: phone,
    password,
    appId: userAppId,
    tenantId,
    scope,
    scenesId,
    jsCode,
    smsInfo: { appId: businessAppId, businessType: SmsType.signIn, code, telephone: phone },
  });
}

export function requestWechatLogin(jsCode: string) {
  const { userAppId: applicationId, scope, tenantId } = settings;
  return requestLogin({ appType: 2, applicationId, jsCode, scope, tenantId });
}

/** Exchanges the carrier's token for the number of the phone's SIM card. */
export const requestTeleNumber = (loginToken: string) =>
  postRequest(
    '/getTeleNumber',
    { loginToken, source: 3 },
    { service: DomainName.businessCenter, success: 0, data: required(text) },
  );

/** Binds a WeChat account to the current account, so that the user can log in with WeChat. */
export function bindWechatAccount(openId: string) {
  const { scenesId, userAppId: applicationId, scope, tenantId } = settings;
  const { accountId } = currentAccount();
  return postChange(
    '/adapter/v1/account/bind',
    { accountId, openId, scenesId, type: 0, applicationId, scope, tenantId },
    // The user is logging in and shouldn't have to wait for a check. If binding failed, the next login with
    // WeChat asks again.
    { service: DomainName.userCenter, success: 0, checkApplied: null, invalidates: null },
  );
}

/** Returns null if the account is unknown or the request failed. */
export async function fetchAccountBaseInfo(
  bizAccountId: string,
  token?: string,
): Promise<AccountBaseInfo | null> {
  const response = await postRequest(
    '/adapter/v1/users/baseInfo',
    { bizAccountIds: [bizAccountId] },
    { service: DomainName.userCenter, data: listOf(AccountBaseInfo), token },
  );
  return (response?.ok && response.data[0]) || null;
}

const accounts = [
  { read: currentAccount, save: saveCurrentAccount },
  { read: mainAccount, save: saveMainAccount },
];

/**
 * Refetches the stored information about the signed-in account and the site's owner. Missing values in the
 * response change nothing.
 */
export async function refreshAccounts(): Promise<void> {
  // If the owner is signed in, both are the same account.
  const ids = new Set(accounts.map(({ read }) => read().bizAccountId));
  await Promise.all([...ids].map(refreshAccount));
}

/** Returns whether the platform knows the account. */
async function refreshAccount(bizAccountId: string): Promise<boolean> {
  const news = await fetchAccountBaseInfo(bizAccountId);
  if (!news) return false;
  const given = Object.fromEntries(Object.entries(news).filter(([, value]) => value !== null));
  for (const { read, save } of accounts) {
    const account = read();
    // Another user may have logged in meanwhile.
    if (account.bizAccountId !== bizAccountId) continue;
    const baseInfo: AccountBaseInfo = { ...account.baseInfo, ...given };
    // The phone number may have been changed on another phone.
    await save({ ...account, accountName: baseInfo.accountName || account.accountName, baseInfo });
  }
  return true;
}

/** Returns what the owner's account (by default) or another account has set up. */
export async function fetchSceneInfo(
  account = mainAccount,
): Promise<ApiResponse<AccountSceneInfo | null> | null> {
  const { accountId, accountName, bizAccountId } = account();
  const response = await fetchAccountSceneInfo(accountName);
  if (!response?.ok || response.data?.accountId === accountId) return response;
  // The service identifies accounts by phone number. This number no longer belongs to the account, so fetch
  // the current one.
  if (!(await refreshAccount(bizAccountId))) {
    return { ok: false, code: '', data: null, message: '账号信息获取失败，请稍后重试' };
  }
  return account().accountName === accountName ? response : fetchAccountSceneInfo(account().accountName);
}
