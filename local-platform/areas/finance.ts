import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import { Refusal } from '../Refusal.ts';
import { accounts } from './accounts.ts';
import { sites } from './sites.ts';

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
export function finance({ mall, settlement, use }: Platform) {
  const { person } = use(accounts);
  const { ownSite } = use(sites);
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

  /** Freight that a site has paid to drivers in advance: settled, and still owed to it. */
  const credit = { ...wallet(person('13800000001').bizAccountId, 8200), walletOutcome: -36500.5 };
  settlement.post('/transaction/api/business/credit-accounts/balance', '0', ({ account, body }) => {
    if (body.userId !== account.mainBizAccountId) throw new Refusal('无权查看该账户');
    const owner = BigInt(account.mainBizAccountId);
    return credit.userId === account.mainBizAccountId
      ? { ...credit, accountType: 'CREDIT_ACCOUNT', userId: owner }
      : { accountType: 'CREDIT_ACCOUNT', systemType: 'SUPPLIER', balance: 0, userId: owner };
  });

  /** Owners with a card for their wallet's money. */
  const cards = new Map([
    [
      person('13800000001').mainBizAccountId,
      {
        id: newId(),
        accName: '王建国',
        accNum: '6222000000001234567',
        accPhone: '13800000001',
        bankName: '工商银行',
        cardType: '1',
      },
    ],
  ]);
  settlement.get('/transaction/api/condition/digital-accounts/:walletId/bank-cards', '0', (call) => {
    const { account, params } = call;
    if (walletOf(account.mainBizAccountId).id !== params.walletId) throw new Refusal('无权查看该账户');
    return cards.get(account.mainBizAccountId) ?? null;
  });

  mall.get('/site/api/sites/:siteId/site-deposit-prepay-records/balance', '0', (call) => {
    const { cooperationMode } = ownSite(call.account, call.params.siteId);
    const paysAhead = cooperationMode === 'PREPAY';
    return call.query.businessType === 'deposit'
      ? { depositTotalAmount: paysAhead ? 20000 : 0 }
      : { prepayTotalAmount: paysAhead ? 150000 : 0, prepayBalanceAmount: paysAhead ? 48260.75 : 0 };
  });
}
