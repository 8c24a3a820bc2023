import { DomainName } from '#common/environment.ts';
import { postChange } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';

/** The purpose of a code. The service accepts it for no other purpose. */
export const SmsType = {
  signIn: 'TrovikAppRegister',
  forgottenPassword: 'PelmarAppForgetPassword',
  firstPassword: 'PelmarAppSetPassword',
  setLoginPassword: 'trovikAppSetLogin',
  resetLoginPassword: 'trovikAppResetLogin',
  setTradePassword: 'trovikAppSetTrade',
  resetTradePassword: 'trovikAppResetTrade',
  checkPhone: 'trovikAppCheckPhoneNumber',
  changePhone: 'trovikAppChangePhoneNumber',
  editStaff: 'trovikAppEditStaff',
} as const;
export type SmsType = (typeof SmsType)[keyof typeof SmsType];

export const sendSmsCode = (telephone: string, businessType: SmsType) =>
  postChange(
    '/v1/sms/sendVerificationCode',
    {
      appId: settings.businessAppId,
      signType: 1,
      telephone,
      templateId: 'mb_a7c2e9f4b1d06385e2f7c9a4b6d1e083',
      businessType,
    },
    { service: DomainName.businessCenter, success: 0, checkApplied: null, invalidates: null },
  );
