/*
 * Changes the credentials of the accounts in `people`, directly on the shared objects, so a change
 * applies to the next request. Login passwords are changed without a session, by the old password
 * or a code sent by SMS. Trade passwords belong to the owner, whom `ownerOf` finds for staff too.
 * A new phone number ends the sessions of the account. Each handler throws before it changes the
 * account if a check fails.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import type { Account } from '../newAccount.ts';
import { fields } from '../services.ts';
import { accounts } from './accounts.ts';
import { isPhoneNumber, sms } from './sms.ts';

/**
 * The request itself names the purpose of its code. This list keeps a code for something else,
 * such as a trade password, from changing the login password.
 */
const loginPasswordPurposes = [
  'PelmarAppForgetPassword',
  'PelmarAppSetPassword',
  'trovikAppSetLogin',
  'trovikAppResetLogin',
];

/** Login passwords, trade passwords, and changes of phone numbers. */
export function passwords({ user, sessions, use }: Platform) {
  const { people, person } = use(accounts);
  const { checkCode, requireCheck } = use(sms);

  user.withoutLogin.put('/adapter/v3/user/edit/password', ({ body }) => {
    const { accountId, accountName, oldPassword, password, smsInfo, type } = body;
    const account = person(String(accountName));
    if (accountId && accountId !== account.accountId) throw new ApiError('只能修改当前账号的密码');
    if (type === 2) {
      // The first test matters for an account without a password: if `oldPassword` were missing
      // too, both would be undefined and count as equal.
      if (!account.password || account.password !== oldPassword) throw new ApiError('原密码错误');
    } else {
      const purpose = String(fields(smsInfo).businessType);
      if (!loginPasswordPurposes.includes(purpose)) throw new ApiError('验证码错误或已失效');
      checkCode(smsInfo, account.phone, purpose);
    }
    // Needs 8 to 18 letters and digits, with at least one lowercase letter, one capital and one
    // digit. Abcdef12 passes, abcdef12 and Abcdef1! don't.
    if (!/^(?=.*[a-z])(?=.*[A-Z])(?=.*\d)[a-zA-Z\d]{8,18}$/.test(String(password))) {
      throw new ApiError('密码格式不正确');
    }
    account.password = String(password);
    Object.assign(account.scene, { isDefaultPassword: 0, havePassword: 1, haveScenesPassword: 1 });
  });

  /**
   * Returns the owner's account. Staff use the owner's trade password, so the request must contain the
   * owner's id.
   */
  function ownerOf(account: Account, accountId: unknown) {
    const owner = people.find((one) => one.accountId === account.mainAccountId);
    if (!owner || owner.accountId !== accountId) throw new ApiError('无权操作该账户');
    return owner;
  }

  function saveTradePassword(owner: Account, password: unknown) {
    // The password is saved as text, and the check below compares strictly, so a request with the
    // number 123456 doesn't match a saved "123456".
    if (!/^\d{6}$/.test(String(password))) throw new ApiError('交易密码须为6位数字');
    owner.tradePassword = String(password);
    owner.scene.haveScenesTradePassword = 1;
  }

  user.post('/adapter/v1/user/account/tradePassword', ({ account, body }) => {
    const owner = ownerOf(account, body.accountId);
    // This endpoint only sets the first password. Changing one takes the other endpoint, with a
    // code for another purpose.
    if (owner.tradePassword) throw new ApiError('交易密码已设置');
    checkCode(body.smsInfo, owner.phone, 'trovikAppSetTrade');
    saveTradePassword(owner, body.tradePassword);
  });

  user.put('/adapter/v1/user/account/tradePassword', ({ account, body }) => {
    const owner = ownerOf(account, body.accountId);
    if (!owner.tradePassword) throw new ApiError('交易密码未设置');
    // The code is checked against the owner's phone, even if a member of the staff sends the
    // request.
    checkCode(body.smsInfo, owner.phone, 'trovikAppResetTrade');
    saveTradePassword(owner, body.newTradePassword);
  });

  user.post('/adapter/v1/user/account/checkTradePassword', ({ account, body }) => {
    const { tradePassword } = ownerOf(account, body.accountId);
    if (!tradePassword) throw new ApiError('交易密码未设置');
    if (tradePassword !== body.tradePassword) throw new ApiError('交易密码错误，请重新输入');
  });

  user.post('/adapter/v1/user/edit/:accountId', ({ account, params, body }) => {
    if (params.accountId !== account.accountId) throw new ApiError('只能修改当前账号的手机号');
    const phone = body.newAccountName;
    if (!isPhoneNumber(phone)) throw new ApiError('请输入正确的手机号码');
    if (people.some((one) => one.phone === phone)) throw new ApiError('该手机号已注册');
    // Concerns the new number, not the current one, and comes before the account is changed.
    requireCheck(phone, 'trovikAppChangePhoneNumber');
    account.phone = phone;
    // Removes each token of this account, so all its devices have to log in again. Sessions of
    // other accounts remain.
    for (const [token, one] of sessions) if (one === account) sessions.delete(token);
  });
}
