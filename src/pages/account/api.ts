import { DomainName } from '#common/environment.ts';
import { listOf, required, text } from '#common/models/model.ts';
import { postRequest } from '#common/request/request.ts';
import {
  AccountBaseInfo,
  currentAccount,
  type LoginAccount,
  mainAccount,
  saveCurrentAccount,
  saveMainAccount,
} from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { LoginData } from './models.ts';

export const requestLogin = (body: Record<string, unknown>) =>
  postRequest('/gas-station-bff/api/login', body, {
    service: DomainName.bffCenter,
    data: LoginData,
    showLoading: false,
  });

/** Exchanges the carrier's token for the number of the phone's own SIM card. */
export const requestTeleNumber = (loginToken: string) =>
  postRequest(
    '/getTeleNumber',
    { loginToken, source: 3 },
    { service: DomainName.businessCenter, success: 0, data: required(text), showLoading: false },
  );

/** Lets the WeChat account sign in as the current one from now on. */
export function bindWechatAccount(openId: string) {
  const { scenesId, userAppId: applicationId, scope, tenantId } = settings;
  const { accountId } = currentAccount();
  return postRequest(
    '/adapter/v1/account/bind',
    { accountId, openId, scenesId, type: 0, applicationId, scope, tenantId },
    { service: DomainName.userCenter, success: 0, showLoading: false },
  );
}

/** Null when the account is unknown or the request failed. */
export async function fetchAccountBaseInfo(bizAccountId: string): Promise<AccountBaseInfo | null> {
  const answer = await postRequest(
    '/adapter/v1/users/baseInfo',
    { bizAccountIds: [bizAccountId] },
    { service: DomainName.userCenter, data: listOf(AccountBaseInfo), showLoading: false },
  );
  return (answer?.ok && answer.data?.[0]) || null;
}

/** Brings what is stored of the signed-in account and of the owner up to date; missing values change nothing. */
export async function refreshAccounts(): Promise<void> {
  await refresh(currentAccount(), saveCurrentAccount);
  await refresh(mainAccount(), saveMainAccount);
}

async function refresh(account: LoginAccount, save: (account: LoginAccount) => Promise<void>): Promise<void> {
  const news = await fetchAccountBaseInfo(account.bizAccountId);
  if (!news) return;
  const given = Object.entries(news).filter(([, value]) => value !== null);
  await save({ ...account, baseInfo: { ...account.baseInfo, ...Object.fromEntries(given) } });
}
