import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { Refusal } from '../Refusal.ts';
import { carrier } from './carrier.ts';
import { isPhoneNumber, sms } from './sms.ts';
import { wechat } from './wechat.ts';

export interface Account {
  accountId: string;
  bizAccountId: string;
  /** Whose site it is: the owner's ids, for a staff member as for the owner. */
  mainAccountId: string;
  mainBizAccountId: string;
  orgId: string;
  /** 1 owner, 2 staff. */
  identity: 1 | 2;
  phone: string;
  name: string;
  /** People who came by SMS code have none at first. */
  password?: string;
  tradePassword?: string;
  /** The WeChat account that signs in as this one. */
  openId?: string;
  /** What the app asks about a phone number; areas set their flags here (1 = yes). */
  scene: typeof unknownScene;
}

const unknownScene = {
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

export function account(phone: string, name: string, details: Details = {}): Account {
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

/** Accounts and signing in. */
export function accounts({ bff, integration, user, sessions, use }: Platform) {
  const { checkCode } = use(sms);
  const { checkNumber } = use(carrier);
  const { openIdOf, isOpenId } = use(wechat);

  const password = 'Vesmo1234';
  const owner = account('13800000001', '王建国', { password, tradePassword: '135790' });
  const people = [
    owner,
    account('13800000002', '李晓梅', { password, employer: owner }),
    account('13800000003', '赵磊', { password }),
    account('13800000004', '陈静', { password }),
    account('13800000005', '刘志强', { password }),
    account('13800000006', '周敏', { password, isDefaultPassword: 1 }),
  ];
  const byPhone = (phone: unknown) => people.find((person) => person.phone === phone);
  const byOpenId = (openId?: string) => people.find((person) => openId && person.openId === openId);

  function register(phone: unknown) {
    if (!isPhoneNumber(phone)) throw new Refusal('请输入正确的手机号码');
    const newcomer = account(phone, `用户${phone.slice(-4)}`);
    people.push(newcomer);
    return newcomer;
  }

  bff.withoutLogin.post('/gas-station-bff/api/login', '0', ({ body }) => {
    const isWechat = body.appType === 2;
    const openId = body.jsCode ? openIdOf(body.jsCode) : undefined;
    const known = isWechat ? byOpenId(openId) : byPhone(body.accountName);
    switch (isWechat ? 'WeChat' : body.loginType) {
      case 1:
        checkCode(body.smsInfo, body.accountName, 'TrovikAppRegister');
        break;
      case 2:
        if (!known) throw new Refusal('该手机号尚未注册', 11);
        if (!known.password) throw new Refusal('该账号尚未设置登录密码', 12);
        if (known.password !== body.password) throw new Refusal('手机号或密码错误');
        break;
      case 3:
        checkNumber(body.accountName);
        break;
      case 'WeChat':
        if (!known) throw new Refusal('该微信尚未绑定手机号', 10, { openId });
        break;
      default:
        throw new Refusal('不支持的登录方式');
    }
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

  user.post('/adapter/v1/account/bind', 0, ({ account, body }) => {
    if (body.accountId !== account.accountId) throw new Refusal('只能绑定当前账号');
    if (!isOpenId(body.openId)) throw new Refusal('微信授权已失效');
    if ((byOpenId(body.openId) ?? account) !== account) throw new Refusal('该微信已绑定其他账号');
    account.openId = body.openId;
    account.scene.haveAppBindingWechat = 1;
    return { isFirstRegister: false };
  });

  user.post('/adapter/v1/users/baseInfo', '0', ({ body }) => {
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

  user.withoutLogin.get('/adapter/v1/user/search/accountSceneInfo', 0, ({ query }) => ({
    ...(byPhone(query.accountName)?.scene ?? unknownScene),
    scenesId: query.scenesId ?? null,
  }));

  user.put('/user/v3/user/device', '0', () => null);

  integration.withoutLogin.post('/user-adapter/api/users/check-token', '0', ({ body }) =>
    sessions.has(String(body.token)),
  );

  return {
    people,
    /** The account with this phone number; seeds name their owners so. */
    person(phone: string) {
      const found = byPhone(phone);
      if (!found) throw new Refusal('账号不存在');
      return found;
    },
  };
}
