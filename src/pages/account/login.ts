import { logError } from '#common/logging/logError.ts';
import { type Answer, expiredCode } from '#common/request/request.ts';
import { accountSceneInfo, fetchAccountSceneInfo } from '#common/session/accountSceneInfo.ts';
import {
  currentAccount,
  mainAccount,
  saveCurrentAccount,
  saveMainAccount,
} from '#common/session/accounts.ts';
import { clearSessionPreferences, readToken, saveToken } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { SmsType } from '#common/sms/sendSmsCode.ts';
import { fetchSiteByUser } from '#pages/site/api.ts';
import { SiteInfo, saveSiteInfo } from '#pages/site/models.ts';
import { fetchAccountBaseInfo, requestLogin, requestTeleNumber } from './api.ts';
import { type LoginData, userPhone, WechatUser } from './models.ts';

/** Nobody is signed in. The message is for the user, "" when they have read one already. */
export class LoginRefusal extends Error {}

/** The account has no password yet: an SMS code will do. */
export class NoPasswordYet extends LoginRefusal {}

/** WeChat knows the user, the platform doesn't know to which phone number they belong. */
export class UnboundWechat extends LoginRefusal {
  constructor(readonly openId: string) {
    super();
  }
}

/* The ways to sign in. None of them stores the login: that is for `keepLogin`, if it is still wanted. */

export const loginWithSmsCode = async (phone: string, code: string): Promise<LoginData> =>
  dataOf(await loginWithPhone(1, phone, { code }));

export async function loginWithPassword(phone: string, password: string): Promise<LoginData> {
  const answer = await loginWithPhone(2, phone, { password });
  if (answer?.code === 11) throw new LoginRefusal('账号不存在，请联系客服进行添加');
  if (answer?.code === 12) throw new NoPasswordYet();
  return dataOf(answer);
}

/** The carrier's token stands for the phone's own number, the WeChat code for who is about to be bound to it. */
export async function loginWithOneTap(token: string, jsCode?: string): Promise<LoginData> {
  const phone = dataOf(await requestTeleNumber(token));
  await userPhone.save(phone);
  return dataOf(await loginWithPhone(3, phone, { jsCode }));
}

export async function loginWithWechat(jsCode: string): Promise<LoginData> {
  const { userAppId: applicationId, scope, tenantId } = settings;
  const answer = await requestLogin({ appType: 2, applicationId, jsCode, scope, tenantId });
  if (answer?.code === 10) throw new UnboundWechat(WechatUser.read(answer.data).openId);
  return dataOf(answer);
}

interface Proof {
  password?: string;
  code?: string;
  jsCode?: string;
}

function loginWithPhone(loginType: number, phone: string, { password, code, jsCode }: Proof) {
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

/** Stores a login and what the pages need to know of it: in the end either all or nothing. */
export async function keepLogin(login: LoginData): Promise<void> {
  try {
    await saveLoginState(login);
    await completeLogin();
  } catch (error) {
    await dropLogin(login);
    throw error;
  }
}

/** Removes what is stored of a login, unless another one has taken its place. */
export async function dropLogin({ token }: LoginData): Promise<void> {
  if (token === readToken()) await clearSessionPreferences();
}

function dataOf<T>(answer: Answer<T> | null): T {
  if (!answer) throw new LoginRefusal();
  if (!answer.ok) throw new LoginRefusal(answer.message || '失败');
  return answer.data;
}

async function saveLoginState(data: LoginData): Promise<void> {
  try {
    await saveToken(data.token);
    const isOwner = data.bizAccountId === data.mainBizAccountId;
    const own = await fetchAccountBaseInfo(data.bizAccountId);
    const owner = isOwner ? own : await fetchAccountBaseInfo(data.mainBizAccountId);
    if (!own || !owner) throw new Error('an account has no base info');
    await saveCurrentAccount({
      accountId: data.id,
      accountName: data.accountName,
      bizAccountId: data.bizAccountId,
      identity: data.identity,
      baseInfo: own,
    });
    await saveMainAccount({
      accountId: data.mainAccountId,
      accountName: owner.accountName ?? '',
      bizAccountId: data.mainBizAccountId,
      identity: 1,
      baseInfo: owner,
    });
  } catch (error) {
    logError(`保存用户信息失败: ${error}`);
    throw new LoginRefusal('用户信息获取失败');
  }
}

async function completeLogin(): Promise<void> {
  const site = await fetchSiteByUser(mainAccount().bizAccountId);
  if (!site || site.code === expiredCode) throw new LoginRefusal();
  if (site.ok) await saveSiteInfo(site.data ?? SiteInfo.read({}));

  const scene = await fetchAccountSceneInfo(currentAccount().accountName);
  if (!scene || scene.code === expiredCode) throw new LoginRefusal();
  if (scene.ok && scene.data) await accountSceneInfo.save(scene.data);
}
