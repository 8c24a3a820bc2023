import { logError } from '#common/logging/logError.ts';
import { type Answer, expiredCode } from '#common/request/request.ts';
import {
  currentAccount,
  mainAccount,
  saveCurrentAccount,
  saveMainAccount,
} from '#common/session/accounts.ts';
import { clearSessionPreferences, saveToken } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { fetchSiteByUser } from '#pages/site/api.ts';
import { SiteInfo, saveSiteInfo } from '#pages/site/models.ts';
import { fetchAccountBaseInfo, fetchAccountSceneInfo, requestLogin } from './api.ts';
import { accountSceneInfo, type LoginData } from './models.ts';

/** Nobody is signed in. The message is for the user, "" when they have read one already. */
export class LoginRefusal extends Error {}

interface PasswordLogin {
  phone: string;
  password: string;
  /** For what SMS codes of this page are valid. */
  smsType: string;
}

/** Signs in and loads what the pages need; afterwards either all of the login is stored or nothing. */
export async function loginWithPassword({ phone, password, smsType }: PasswordLogin): Promise<LoginData> {
  const answer = await requestLogin({
    loginType: 2,
    accountName: phone,
    password,
    appId: settings.userAppId,
    tenantId: settings.tenantId,
    scope: settings.scope,
    scenesId: settings.scenesId,
    smsInfo: { appId: settings.businessAppId, businessType: smsType, telephone: phone },
  });
  if (answer?.code === 11) throw new LoginRefusal('账号不存在，请联系客服进行添加');
  return keepLogin(answer);
}

async function keepLogin(answer: Answer<LoginData> | null): Promise<LoginData> {
  if (!answer) throw new LoginRefusal();
  if (!answer.ok) throw new LoginRefusal(answer.message || '失败');
  try {
    await saveLoginState(answer.data);
    await completeLogin();
  } catch (error) {
    await clearSessionPreferences();
    throw error;
  }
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
