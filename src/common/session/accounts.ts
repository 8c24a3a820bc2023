import { type Infer, integer, model, required, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';

export const AccountBaseInfo = model('AccountBaseInfo', {
  accountId: text,
  accountName: text,
  avatar: text,
  bizAccountId: text,
  fullName: text,
  idNum: text,
  nickname: text,
  slogan: text,
  orgId: text,
  identity: integer,
  memberName: text,
});
export type AccountBaseInfo = Infer<typeof AccountBaseInfo>;

export const LoginAccount = model('LoginAccount', {
  /** Known to the business services: sites, finance, messages. */
  bizAccountId: required(text),
  /** Known to the user service. */
  accountId: required(text),
  /** The phone number with which the account signs in. */
  accountName: required(text),
  /** 1 owner of the site, 2 member of its staff. */
  identity: required(integer),
  baseInfo: AccountBaseInfo,
});
export type LoginAccount = Infer<typeof LoginAccount>;

const nobody = LoginAccount.read({
  bizAccountId: '',
  accountId: '',
  accountName: '',
  identity: 0,
  baseInfo: {},
});

const current = modelPreference('_currentAccount', 'login', LoginAccount);
const main = modelPreference('_mainAccount', 'login', LoginAccount);

/** The account that signed in. */
export const currentAccount = (): LoginAccount => current.read() ?? nobody;
export const saveCurrentAccount = current.save;

/** What somebody is called; "" while that isn't known. */
export const nameOf = ({ baseInfo }: LoginAccount): string => baseInfo.memberName || baseInfo.fullName || '';

/** Whether the owner of the site is signed in, and not one of its staff. */
export const isOwner = (): boolean => currentAccount().identity === 1;

/** The owner of the site: for an owner the same account. Requests about site and money go by this one. */
export const mainAccount = (): LoginAccount => main.read() ?? nobody;
export const saveMainAccount = main.save;
