import { type ApiResponse, sessionExpiredCode } from '#common/request/request.ts';
import { accountSceneInfo, fetchAccountSceneInfo } from '#common/session/accountSceneInfo.ts';
import { saveCurrentAccount, saveMainAccount } from '#common/session/accounts.ts';
import { clearSessionPreferences, saveToken } from '#common/session/loginState.ts';
import { fetchSiteByUser, fetchSiteEstablishApply } from '#pages/site/api.ts';
import { pageOfApplication, saveSiteInfo, siteNotFoundText } from '#pages/site/models.ts';
import {
  fetchAccountBaseInfo,
  LoginType,
  requestPhoneLogin,
  requestTeleNumber,
  requestWechatLogin,
} from './api.ts';
import { type LoginData, userPhone, WechatUser } from './models.ts';

/** Thrown if the login failed. The message is for the user, or "" if one has already been shown. */
export class LoginError extends Error {}

/** Thrown if the account has no password yet. The user can log in with an SMS code. */
export class NoPasswordYet extends LoginError {}

/** Thrown if the WeChat login succeeded, but the platform has no phone number for this account yet. */
export class UnboundWechat extends LoginError {
  constructor(readonly openId: string) {
    super();
  }
}

/* The ways to log in. None of them stores anything, because the user may cancel. `saveLogin` does that afterwards. */

export const loginWithSmsCode = async (phone: string, code: string): Promise<LoginData> =>
  dataOf(await requestPhoneLogin(LoginType.smsCode, phone, { code }));

export async function loginWithPassword(phone: string, password: string): Promise<LoginData> {
  const response = await requestPhoneLogin(LoginType.password, phone, { password });
  if (response?.code === 11) throw new LoginError('账号不存在，请联系客服进行添加');
  if (response?.code === 12) throw new NoPasswordYet();
  return dataOf(response);
}

/**
 * `token` is the carrier's token for the phone's number. `jsCode` identifies a WeChat account that should be
 * bound to it.
 */
export async function loginWithOneTap(token: string, jsCode?: string): Promise<LoginData> {
  const phone = dataOf(await requestTeleNumber(token));
  return dataOf(await requestPhoneLogin(LoginType.oneTap, phone, { jsCode }));
}

export async function loginWithWechat(jsCode: string): Promise<LoginData> {
  const response = await requestWechatLogin(jsCode);
  if (response?.code === 10) throw new UnboundWechat(WechatUser.read(response.data).openId);
  return dataOf(response);
}

export type Login = Awaited<ReturnType<typeof loadLogin>>;

/** Uses a new login to fetch everything that the pages need to know about the user and their site. */
export async function loadLogin(data: LoginData) {
  const { token, accountName, bizAccountId, mainBizAccountId } = data;
  const ownInfo = fetchAccountBaseInfo(bizAccountId, token);
  const [own, owner, site, scene, application] = await Promise.all([
    ownInfo,
    bizAccountId === mainBizAccountId ? ownInfo : fetchAccountBaseInfo(mainBizAccountId, token),
    fetchSiteByUser(mainBizAccountId, token).then(dataOf),
    fetchAccountSceneInfo(accountName, token).then(requireResponse),
    fetchSiteEstablishApply(mainBizAccountId, token).then(
      (response) => response && requireResponse(response),
    ),
  ]);
  if (!own || !owner) throw new LoginError('用户信息获取失败');
  // If the state of the application can't be loaded, users who already have a site can continue.
  if (!site?.id) {
    const { ok, data, message } = requireResponse(application);
    if (!ok) throw new LoginError(message || siteNotFoundText);
    if (pageOfApplication(data) === '/main') throw new LoginError(siteNotFoundText);
  }
  return { ...data, own, owner, site, scene: scene.ok ? scene.data : null, application };
}

/**
 * Replaces the data of an earlier login. The token is saved last, so that everything else is there if a token
 * exists.
 */
export async function saveLogin(login: Login): Promise<void> {
  const { accountName, identity, own, owner, site, scene } = login;
  await clearSessionPreferences();
  await userPhone.save(accountName);
  if (scene) await accountSceneInfo.save(scene);
  await saveCurrentAccount({
    accountId: login.id,
    accountName,
    bizAccountId: login.bizAccountId,
    identity,
    baseInfo: own,
  });
  await saveMainAccount({
    accountId: login.mainAccountId,
    accountName: owner.accountName ?? '',
    bizAccountId: login.mainBizAccountId,
    identity: 1,
    baseInfo: owner,
  });
  if (site) await saveSiteInfo(site);
  await saveToken(login.token);
}

/** Returns the response. Throws a `LoginError` if there is none or if the service treats the new login as expired. */
function requireResponse<T>(response: ApiResponse<T> | null): ApiResponse<T> {
  if (!response || response.code === sessionExpiredCode) throw new LoginError(response?.message);
  return response;
}

function dataOf<T>(maybeResponse: ApiResponse<T> | null): T {
  const response = requireResponse(maybeResponse);
  if (!response.ok) throw new LoginError(response.message || '失败');
  return response.data;
}
