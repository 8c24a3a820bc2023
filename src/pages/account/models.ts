import { flag, type Infer, integer, model, required, text } from '#common/models/model.ts';
import { textPreference } from '#common/preferences.ts';

/** The number typed on the login pages. */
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
  /** This login has created the account. */
  isFirstRegister: flag,
});
export type LoginData = Infer<typeof LoginData>;

/** What the platform tells of a WeChat account that belongs to no phone number yet. */
export const WechatUser = model('WechatUser', { openId: required(text) });
