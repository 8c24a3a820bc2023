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
  /** Id for the business services: sites, finance, messages. */
  bizAccountId: required(text),
  /** Id for the user service. */
  accountId: required(text),
  /** The phone number with which the user signs in. */
  accountName: required(text),
  /** 1 = owner of the site, 2 = staff. */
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

/** Returns the account of the signed-in user. */
export const currentAccount = (): LoginAccount => current.read() ?? nobody;
export const saveCurrentAccount = current.save;

/** Returns the person's name, or "" if it is unknown. */
export const nameOf = ({ baseInfo }: LoginAccount): string => baseInfo.memberName || baseInfo.fullName || '';

/** Whether the signed-in user owns the site. False for staff. */
export const isOwner = (): boolean => currentAccount().identity === 1;

/**
 * Returns the account of the site's owner. If the owner is signed in, this is the same account. Requests
 * about the site and its money use this account.
 */
export const mainAccount = (): LoginAccount => main.read() ?? nobody;
export const saveMainAccount = main.save;
