import { flag, integer, model, number, type Of, required, text } from '#common/models/model.ts';
import { modelPreference, textPreference } from '#common/preferences.ts';

/** What is set up for an account. Numbers are flags: 1 means yes, anything else no. */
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
export type AccountSceneInfo = Of<typeof AccountSceneInfo>;

export const accountSceneInfo = modelPreference('accountSceneInfo', AccountSceneInfo);

/** The number typed on the login pages. */
export const userPhone = textPreference('_userPhone');

export const LoginData = model('LoginData', {
  token: required(text),
  /** The account's id in the user service. */
  id: required(text),
  accountName: required(text),
  bizAccountId: required(text),
  identity: required(integer),
  mainAccountId: required(text),
  mainBizAccountId: required(text),
  /** This login has created the account. */
  isFirstRegister: flag,
});
export type LoginData = Of<typeof LoginData>;
