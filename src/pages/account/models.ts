import { flag, type Infer, integer, model, required, text } from '#common/models/model.ts';
import { textPreference } from '#common/preferences.ts';

/** The phone number entered on the login page. */
export const userPhone = textPreference('_userPhone', 'login');

export const LoginData = model('LoginData', {
  token: required(text),
  /** The account's id in the user service. */
  id: required(text),
  accountName: required(text),
  bizAccountId: required(text),
  identity: required(integer),
  mainAccountId: required(text),
  mainBizAccountId: required(text),
  /** Whether this login has created the account. */
  isFirstRegister: flag,
});
export type LoginData = Infer<typeof LoginData>;

/** The platform's response for a WeChat account that isn't bound to a phone number. */
export const WechatUser = model('WechatUser', { openId: required(text) });
