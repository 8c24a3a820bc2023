import { DomainName } from '#common/environment.ts';
import { type Infer, model, nullable, number, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { HttpContent } from '#common/request/HttpClient.ts';
import { getRequest } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';

/**
 * Whether an account has passwords, a bank card, a cloud speaker and so on. The numbers are flags: 1 means
 * yes, everything else no.
 */
export const AccountSceneInfo = model('AccountSceneInfo', {
  accountId: text,
  bizAccountId: text,
  haveAppBindingWechat: number,
  havePassword: number,
  isDefaultPassword: number,
  haveScenesPassword: number,
  haveScenesTradePassword: number,
  bindCloudSpeaker: number,
  cloudSpeakerDeviceId: text,
  registered: number,
  scenesId: text,
  status: text,
  haveCertOrg: text,
  haveSignContract: number,
  hasAppBingBankCard: number,
  hasBusinessLicenceExpired: number,
  hasCreateFreightBill: text,
  identity: number,
  shipperEnterpriseId: text,
  entityType: text,
  haveCertDriver: text,
  haveCertUser: text,
});
export type AccountSceneInfo = Infer<typeof AccountSceneInfo>;

/** Whether the account has a trade password. */
export const hasTradePassword = (info: AccountSceneInfo | null): boolean =>
  info?.haveScenesTradePassword === 1;

/** Information about the signed-in account. */
export const accountSceneInfo = modelPreference('accountSceneInfo', 'login', AccountSceneInfo);

export const fetchAccountSceneInfo = (accountName: string, token?: string) =>
  getRequest('/adapter/v1/user/search/accountSceneInfo', {
    service: DomainName.userCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    query: { accountName, scenesId: settings.scenesId, appId: settings.userAppId },
    success: 0,
    data: nullable(AccountSceneInfo),
    token,
  });
