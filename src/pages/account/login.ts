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

/** Nobody is signed in. The message is for the user, "" when they have read one already. */
export class LoginError extends Error {}

/** The account has no password yet: an SMS code will do. */
export class NoPasswordYet extends LoginError {}

/** WeChat knows the user, the platform doesn't know to which phone number they belong. */
export class UnboundWechat extends LoginError {
  constructor(readonly openId: string) {
    super();
  }
}

/* The ways to sign in. None of them stores anything: `saveLogin` does, if the login is still wanted then. */

export const loginWithSmsCode = async (phone: string, code: string): Promise<LoginData> =>
  dataOf(await requestPhoneLogin(LoginType.smsCode, phone, { code }));

export async function loginWithPassword(phone: string, password: string): Promise<LoginData> {
  const response = await requestPhoneLogin(LoginType.password, phone, { password });
  if (response?.code === 11) throw new LoginError('账号不存在，请联系客服进行添加');
  if (response?.code === 12) throw new NoPasswordYet();
  return dataOf(response);
}

/** The carrier's token stands for the phone's own number, the WeChat code for who is about to be bound to it. */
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

/** Asks, in the name of a new login, for all that the pages need to know of it. */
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
  // Who isn't told where their application stands goes on to their site, if there is one.
  if (!site?.id) {
    const { ok, data, message } = requireResponse(application);
    if (!ok) throw new LoginError(message || siteNotFoundText);
    if (pageOfApplication(data) === '/main') throw new LoginError(siteNotFoundText);
  }
  return { ...data, own, owner, site, scene: scene.ok ? scene.data : null, application };
}

/** In place of what an earlier login may have left. The token comes last: who has one has all the rest. */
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

/** Nothing goes on without an answer, nor when the new login counts for nothing. */
function requireResponse<T>(response: ApiResponse<T> | null): ApiResponse<T> {
  if (!response || response.code === sessionExpiredCode) throw new LoginError(response?.message);
  return response;
}

function dataOf<T>(maybeResponse: ApiResponse<T> | null): T {
  const response = requireResponse(maybeResponse);
  if (!response.ok) throw new LoginError(response.message || '失败');
  return response.data;
}
