import { array, literal, looseObject, strictObject, string, union } from 'zod';
import type { Endpoints } from './Endpoint.ts';
import {
  accountId,
  businessAppId,
  either,
  emptyText,
  id,
  noValue,
  phone,
  scenesId,
  scope,
  tenantId,
  text,
  userAppId,
} from './shapes.ts';

const purposes = {
  login: 'TrovikAppRegister',
  setTradePassword: 'trovikAppSetTrade',
  changeTradePassword: 'trovikAppResetTrade',
};
/** An SMS code is only valid for one purpose. */
const purpose = literal([
  ...Object.values(purposes),
  // For a login password during the first login, and for a forgotten one.
  'PelmarAppSetPassword',
  'PelmarAppForgetPassword',
  // For setting and changing the login password in the settings.
  'trovikAppSetLogin',
  'trovikAppResetLogin',
  // For changing the phone number: one code for the present number, one for the new one.
  'trovikAppCheckPhoneNumber',
  'trovikAppChangePhoneNumber',
  // For changing a member of staff. The owner gets the code.
  'trovikAppEditStaff',
]);

const smsInfo = { appId: businessAppId, businessType: literal(purposes.login), telephone: phone };
const login = { accountName: phone, appId: userAppId, tenantId, scope, scenesId };
const newPassword = {
  accountId: accountId.or(emptyText),
  accountName: phone,
  password: text,
  scenesId,
  scope,
};
const passwordSms = { appId: businessAppId, businessType: purpose, delFlag: literal(1), telephone: phone };
const tradePassword = string().regex(/^\d{6}$/);
const smsProof = (purpose: string) =>
  strictObject({ appId: businessAppId, businessType: literal(purpose), code: text, telephone: phone });

/** Login and passwords. */
export const accounts: Endpoints = {
  // Returns the token. Special codes, as numbers: 10 the WeChat account isn't bound, 11 no such account, 12 the account
  // has no password yet.
  'POST /bff/gas-station-bff/api/login': {
    body: union([
      strictObject({ loginType: literal(1), ...login, smsInfo: strictObject({ ...smsInfo, code: text }) }),
      strictObject({ loginType: literal(2), ...login, password: text, smsInfo: strictObject(smsInfo) }),
      // With the phone's own number. `jsCode` also binds a WeChat account.
      strictObject({
        loginType: literal(3),
        ...login,
        smsInfo: strictObject(smsInfo),
        jsCode: text.optional(),
      }),
      // With WeChat.
      strictObject({ appType: literal(2), applicationId: userAppId, jsCode: text, scope, tenantId }),
    ]),
  },
  // Returns the phone's own number for a token of the mobile carrier.
  'POST /api/getTeleNumber': { body: { loginToken: text, source: literal(3) }, success: 0 },
  // Binds a WeChat account.
  'POST /user/user-center/adapter/v1/account/bind': {
    body: {
      accountId,
      openId: text,
      scenesId,
      type: literal(0),
      applicationId: userAppId,
      tenantId,
      scope: scope.optional(),
    },
    success: 0,
  },
  // Returns the name and the organisation of an account.
  'POST /user/user-center/adapter/v1/users/baseInfo': { body: { bizAccountIds: array(id).length(1) } },
  // Returns what a phone number's account has already, such as passwords. Also answers for unknown numbers.
  'GET /user/user-center/adapter/v1/user/search/accountSceneInfo': {
    query: { accountName: phone, scenesId, appId: userAppId.optional() },
    type: 'form',
    success: 0,
  },
  // Code -24: the platform is being maintained. The app sends this to find out when that is over.
  'POST /integration/user-adapter/api/users/check-token': { body: { token: string() } },
  // Stores information about the phone, or the reason why there is none.
  'PUT /user/user-center/user/v3/user/device': { body: looseObject({}) },

  'POST /api/v1/sms/sendVerificationCode': {
    body: {
      appId: businessAppId,
      signType: literal(1),
      telephone: phone,
      templateId: literal('mb_a7c2e9f4b1d06385e2f7c9a4b6d1e083'),
      businessType: purpose,
    },
    success: 0,
  },
  'POST /api/v1/sms/checkCode': {
    body: { telephone: phone, appId: businessAppId, code: text, businessType: purpose },
    success: 0,
  },

  // Sets the login password. `accountId` is "" if the user has forgotten it and isn't logged in.
  'PUT /user/user-center/adapter/v3/user/edit/password': {
    body: either(
      // With an SMS code.
      {
        ...newPassword,
        type: literal(1),
        oldPassword: emptyText.or(noValue),
        smsInfo: strictObject({ ...passwordSms, code: text }),
      },
      // With the old password.
      {
        ...newPassword,
        type: literal(2),
        oldPassword: text,
        smsInfo: strictObject({ ...passwordSms, code: emptyText }),
      },
    ),
    success: 0,
  },
  'POST /user/user-center/adapter/v1/user/account/tradePassword': {
    body: { accountId, tradePassword, scenesId, smsInfo: smsProof(purposes.setTradePassword) },
    success: 0,
  },
  'PUT /user/user-center/adapter/v1/user/account/tradePassword': {
    body: {
      accountId,
      newTradePassword: tradePassword,
      scenesId,
      smsInfo: smsProof(purposes.changeTradePassword),
    },
    success: 0,
  },
  // Code above 0: wrong password.
  'POST /user/user-center/adapter/v1/user/account/checkTradePassword': {
    body: { accountId, scenesId, tradePassword },
    success: 0,
  },
  // Changes the phone number, and ends the login.
  'POST /user/user-center/adapter/v1/user/edit/:accountId': {
    body: { isLogout: literal(true), newAccountName: phone, scenesId },
  },
};
