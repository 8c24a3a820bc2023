/*
 * Keeps the accounts in memory and answers requests for login, WeChat binding and user look-ups. A
 * login finds the account by phone number or WeChat ID, checks the proof that belongs to the login
 * type, and stores the account in the shared `sessions` under a new token, which the token check
 * looks up later. Binding sets the `openId` that a later WeChat login searches for. Other areas
 * get the same `people` list, so they also see accounts registered at runtime.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { newAccount, unknownScene } from '../newAccount.ts';
import { carrier } from './carrier.ts';
import { isPhoneNumber, sms } from './sms.ts';
import { wechat } from './wechat.ts';

/** Accounts and login. */
export function accounts({ bff, integration, user, sessions, use }: Platform) {
  const { checkCode } = use(sms);
  const { checkNumber } = use(carrier);
  const { openIdOf, isOpenId } = use(wechat);

  const password = 'Vesmo1234';
  // Created before the list because the next account names it as its employer.
  const owner = newAccount('13800000001', '王建国', { password, tradePassword: '135790' });
  const people = [
    owner,
    newAccount('13800000002', '李晓梅', { password, employer: owner }),
    newAccount('13800000003', '赵磊', { password }),
    newAccount('13800000004', '陈静', { password }),
    newAccount('13800000005', '刘志强', { password }),
    newAccount('13800000006', '周敏', { password, isDefaultPassword: 1 }),
  ];
  const byPhone = (phone: unknown) => people.find((person) => person.phone === phone);
  // Without the first condition, a missing ID would match an account whose own `openId` is
  // undefined.
  const byOpenId = (openId?: string) => people.find((person) => openId && person.openId === openId);

  // Adds an account for a number that logs in for the first time, e.g. 13912345678 becomes
  // "用户5678". An invalid number throws before anything is added.
  function register(phone: unknown) {
    if (!isPhoneNumber(phone)) throw new ApiError('请输入正确的手机号码');
    const newcomer = newAccount(phone, `用户${phone.slice(-4)}`);
    people.push(newcomer);
    return newcomer;
  }

  bff.withoutLogin.post('/gas-station-bff/api/login', ({ body }) => {
    const isWechat = body.appType === 2;
    const openId = body.jsCode ? openIdOf(body.jsCode) : undefined;
    const known = isWechat ? byOpenId(openId) : byPhone(body.accountName);
    // A WeChat login ignores `loginType`. Types are compared strictly, so "1" as text is refused.
    switch (isWechat ? 'WeChat' : body.loginType) {
      case 1:
        checkCode(body.smsInfo, body.accountName, 'TrovikAppRegister');
        break;
      case 2:
        // The codes let the app tell these two cases from a wrong password, which has no code of
        // its own.
        if (!known) throw new ApiError('该手机号尚未注册', 11);
        if (!known.password) throw new ApiError('该账号尚未设置登录密码', 12);
        if (known.password !== body.password) throw new ApiError('手机号或密码错误');
        break;
      case 3:
        checkNumber(body.accountName);
        break;
      case 'WeChat':
        // Returns the `openId` with the error, as the bind endpoint expects it in its body.
        if (!known) throw new ApiError('该微信尚未绑定手机号', 10, { openId });
        break;
      default:
        throw new ApiError('不支持的登录方式');
    }
    // Only types 1 and 3 get here without a known account; the other cases have thrown.
    const person = known ?? register(body.accountName);
    const token = crypto.randomUUID();
    sessions.set(token, person);
    return {
      token,
      id: person.accountId,
      accountName: person.phone,
      bizAccountId: person.bizAccountId,
      identity: person.identity,
      mainAccountId: person.mainAccountId,
      mainBizAccountId: person.mainBizAccountId,
      isFirstRegister: !known,
    };
  });

  user.post('/adapter/v1/account/bind', ({ account, body }) => {
    if (body.accountId !== account.accountId) throw new ApiError('只能绑定当前账号');
    if (!isOpenId(body.openId)) throw new ApiError('微信授权已失效');
    // An ID that nobody has counts as the caller's own, so binding the same one again succeeds.
    if ((byOpenId(body.openId) ?? account) !== account) throw new ApiError('该微信已绑定其他账号');
    account.openId = body.openId;
    account.scene.haveAppBindingWechat = 1;
    return { isFirstRegister: false };
  });

  user.post('/adapter/v1/users/baseInfo', ({ body }) => {
    // Anything but an array gives an empty result. Unknown IDs are left out, and the order is that
    // of `people`.
    const ids = Array.isArray(body.bizAccountIds) ? body.bizAccountIds : [];
    return people
      .filter(({ bizAccountId }) => ids.includes(bizAccountId))
      .map(({ accountId, bizAccountId, orgId, identity, phone, name }) => ({
        accountId,
        accountName: phone,
        avatar: '',
        bizAccountId,
        fullName: name,
        idNum: '',
        nickname: name,
        slogan: '',
        orgId,
        identity,
        memberName: name,
      }));
  });

  // An unknown number gets the default scene, not an error.
  user.withoutLogin.get('/adapter/v1/user/search/accountSceneInfo', ({ query }) => ({
    ...(byPhone(query.accountName)?.scene ?? unknownScene),
    scenesId: query.scenesId ?? null,
  }));

  user.put('/user/v3/user/device', () => null);

  integration.withoutLogin.post('/user-adapter/api/users/check-token', ({ body }) =>
    sessions.has(String(body.token)),
  );

  return {
    people,
    /** Returns the account with this phone number. Other areas use it to name the owners of their demo data. */
    person(phone: string) {
      const found = byPhone(phone);
      if (!found) throw new ApiError('账号不存在');
      return found;
    },
  };
}
