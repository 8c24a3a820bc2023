import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { Refusal } from '../Refusal.ts';
import { accounts } from './accounts.ts';

function wallet(userId: string, balance = 0) {
  return {
    accountType: 'MEMBER',
    balance,
    freezeBalance: 0,
    id: newId(),
    state: 1,
    systemType: 'SUPPLIER',
    useableBalance: balance,
    userId,
    walletIncome: balance,
    walletOutcome: 0,
    withdrawableBalance: balance,
    multiChannelFlag: false,
  };
}

/** The site owners' money. */
export function finance({ settlement, use }: Platform) {
  const { person } = use(accounts);
  const wallets = [
    wallet(person('13800000001').bizAccountId, 12680.5),
    wallet(person('13800000006').bizAccountId, 3250),
  ];

  function walletOf(userId: string) {
    const known = wallets.find((one) => one.userId === userId);
    if (known) return known;
    const empty = wallet(userId);
    wallets.push(empty);
    return empty;
  }

  settlement.post('/transaction/api/condition/digital-accounts/balance', '0', ({ account, body }) => {
    if (body.userId !== account.mainBizAccountId) throw new Refusal('无权查看该账户');
    // This answer holds the user's id as a number.
    return { ...walletOf(account.mainBizAccountId), userId: BigInt(account.mainBizAccountId) };
  });
}
