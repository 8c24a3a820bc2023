import { DomainName } from '#common/environment.ts';
import { listOf, nested } from '#common/models/model.ts';
import { HttpContent } from '#common/request/HttpClient.ts';
import { getRequest, postRequest } from '#common/request/request.ts';
import {
  AccountBaseInfo,
  currentAccount,
  type LoginAccount,
  mainAccount,
  saveCurrentAccount,
  saveMainAccount,
} from '#common/session/accounts.ts';
import { settings } from '#common/settings.ts';
import { AccountSceneInfo, LoginData } from './models.ts';

export const requestLogin = (body: Record<string, unknown>) =>
  postRequest('/gas-station-bff/api/login', body, {
    service: DomainName.bffCenter,
    data: LoginData,
    showLoading: false,
  });

/** Null when the account is unknown or the request failed. */
export async function fetchAccountBaseInfo(bizAccountId: string): Promise<AccountBaseInfo | null> {
  const answer = await postRequest(
    '/adapter/v1/users/baseInfo',
    { bizAccountIds: [bizAccountId] },
    { service: DomainName.userCenter, data: listOf(AccountBaseInfo), showLoading: false },
  );
  return (answer?.ok && answer.data?.[0]) || null;
}

export const fetchAccountSceneInfo = (accountName: string, showLoading = false) =>
  getRequest('/adapter/v1/user/search/accountSceneInfo', {
    service: DomainName.userCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    query: { accountName, scenesId: settings.scenesId, appId: settings.userAppId },
    success: 0,
    data: nested(AccountSceneInfo),
    showLoading,
  });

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
