import { newId } from './newId.ts';

export interface Account {
  accountId: string;
  bizAccountId: string;
  /** The ids of the site's owner, for the owner's own account and for the staff. */
  mainAccountId: string;
  mainBizAccountId: string;
  orgId: string;
  /** 1 = owner, 2 = staff. */
  identity: 1 | 2;
  phone: string;
  name: string;
  /** Undefined at first for users who have registered with an SMS code. */
  password?: string;
  tradePassword?: string;
  /** The WeChat account with which the user can log in. */
  openId?: string;
  /** The data that the app can request for a phone number. Areas set their flags here (1 = yes). */
  scene: typeof unknownScene;
}

/** The response for a phone number without an account. */
export const unknownScene = {
  accountId: null as string | null,
  bizAccountId: null as string | null,
  haveAppBindingWechat: 0,
  havePassword: 0,
  isDefaultPassword: 0,
  haveScenesPassword: 0,
  haveScenesTradePassword: 0,
  bindCloudSpeaker: 0,
  cloudSpeakerDeviceId: '',
  registered: 0,
  status: '',
  hasAppBingBankCard: 0,
  hasBusinessLicenceExpired: 0,
  haveCertOrg: '',
  haveCertDriver: '',
  haveCertUser: '',
  haveSignContract: 0,
  shipperEnterpriseId: '',
  identity: 0,
  hasCreateFreightBill: '0',
  entityType: 'Individual',
};

interface Details {
  password?: string;
  tradePassword?: string;
  employer?: Account;
  isDefaultPassword?: 1;
}

export function newAccount(phone: string, name: string, details: Details = {}): Account {
  const { password, tradePassword, employer, isDefaultPassword = 0 } = details;
  const accountId = newId();
  const bizAccountId = newId();
  const identity = employer ? 2 : 1;
  return {
    accountId,
    bizAccountId,
    mainAccountId: employer?.accountId ?? accountId,
    mainBizAccountId: employer?.bizAccountId ?? bizAccountId,
    orgId: employer?.orgId ?? newId(),
    identity,
    phone,
    name,
    password,
    tradePassword,
    scene: {
      ...unknownScene,
      accountId,
      bizAccountId,
      havePassword: password ? 1 : 0,
      haveScenesPassword: password ? 1 : 0,
      isDefaultPassword,
      haveScenesTradePassword: tradePassword ? 1 : 0,
      registered: 1,
      status: 'active',
      identity,
    },
  };
}
