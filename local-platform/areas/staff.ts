/*
 * Lists, adds, changes and removes staff accounts directly in the `people` array of the accounts
 * area. Staff are accounts with identity 2 that share the owner's `mainAccountId`. Requests that
 * change something first pass `member`, `readEntries` or both, which throw before anything is
 * written.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { type Account, newAccount } from '../newAccount.ts';
import { page } from '../page.ts';
import type { Fields } from '../services.ts';
import { accounts } from './accounts.ts';
import { isPhoneNumber } from './sms.ts';

/** The staff of a site, managed by its owner. */
export function staff({ user, sessions, use }: Platform) {
  const { people } = use(accounts);

  // Works for an owner and for a staff member alike, because both carry the same `mainAccountId`.
  const staffOf = ({ mainAccountId }: Account) =>
    people.filter((person) => person.identity === 2 && person.mainAccountId === mainAccountId);

  /** Returns a member of the owner's own staff. */
  function member(owner: Account, accountId: unknown) {
    // Must be checked separately, since `staffOf` would also find the colleagues of a staff
    // member.
    if (owner.identity !== 1) throw new ApiError('仅管理员可以管理员工');
    const found = staffOf(owner).find((person) => person.accountId === accountId);
    if (!found) throw new ApiError('该员工不存在');
    return found;
  }

  function readEntries(
    { accountName: phone, telephoneNum, memberName: name, orgId }: Fields,
    owner: Account,
  ) {
    if (owner.identity !== 1) throw new ApiError('仅管理员可以管理员工');
    if (orgId !== owner.orgId) throw new ApiError('只能管理本站点的员工');
    // The phone number arrives twice, as `accountName` and as `telephoneNum`, and both must be
    // equal.
    if (!isPhoneNumber(phone) || telephoneNum !== phone) throw new ApiError('请输入正确的手机号码');
    if (typeof name !== 'string' || !name.trim()) throw new ApiError('请输入员工姓名');
    return { phone, name };
  }

  user.post('/adapter/v1/staff/getList', ({ account, body }) => {
    if (body.accountId !== account.mainBizAccountId || body.orgId !== account.orgId) {
      throw new ApiError('只能查看本站点的员工');
    }
    const members = staffOf(account).map(({ accountId, bizAccountId, orgId, identity, phone, name }) => ({
      accountId,
      accountName: phone,
      orgId,
      memberName: name,
      telephone: phone,
      status: 'active',
      identity,
      bizAccountId,
    }));
    return page(members, body);
  });

  user.post('/adapter/v1/staff', ({ account: owner, body }) => {
    const { phone, name } = readEntries(body, owner);
    // Searches all accounts, not just this site's staff, so a phone number belongs to one account
    // at most.
    if (people.some((person) => person.phone === phone)) throw new ApiError('该账号已存在', '15');
    people.push(newAccount(phone, name, { employer: owner }));
  });

  user.put('/adapter/v1/staff', ({ account: owner, body }) => {
    const changed = member(owner, body.accountId);
    const entries = readEntries(body, owner);
    // Leaves out the changed person, who may keep the same number when only the name changes.
    if (people.some((person) => person !== changed && person.phone === entries.phone)) {
      throw new ApiError('该手机号已被其他账号使用');
    }
    // The keys of `entries` are those of an account. Changing the object in place keeps the
    // person's sessions, which refer to this object.
    Object.assign(changed, entries);
  });

  user.delete('/adapter/v1/staff/:accountId', ({ account: owner, params }) => {
    const leaver = member(owner, params.accountId);
    // `member` has returned an element of `people`, so the index can't be -1, which would remove
    // the last account.
    people.splice(people.indexOf(leaver), 1);
    // Sessions hold the account object itself, so removal from `people` wouldn't end them. The
    // loop goes on after a match because one person may have several.
    for (const [token, person] of sessions) if (person === leaver) sessions.delete(token);
  });
}
