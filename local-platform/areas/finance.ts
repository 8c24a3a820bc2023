import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { ledger, type Movement, totalsOf } from '../finance/ledger.ts';
import type { Account } from '../newAccount.ts';
import { page } from '../page.ts';
import { pick } from '../pick.ts';
import type { Fields } from '../services.ts';

// biome-ignore format: a list of keys, not one line each
const detailKeys = [
  'businessType', 'createTime', 'digitalAccountId', 'operateType', 'tradeAmount', 'tradeNumber', 'updateTime',
  'withdrawStatus',
] as const;

/** The money of the site owners and its records. */
export function finance({ bff, settlement }: Platform) {
  const { book, bringForward, findWallet, movementsOf, completeWithdrawal, walletOf } = ledger();

  /** Returns the id of the site's owner. Staff use the owner's money, too. */
  function ownerIn(account: Account, body: Fields): string {
    if (body.userId !== account.mainBizAccountId) throw new ApiError('无权查看该账户');
    return account.mainBizAccountId;
  }

  settlement.post('/transaction/api/condition/digital-accounts/balance', ({ account, body }) => {
    const owner = ownerIn(account, body);
    // This response contains the user's id as a number.
    return { ...walletOf(owner), userId: BigInt(owner) };
  });

  settlement.post('/transaction/api/business/credit-accounts/balance', ({ account, body }) => {
    const owner = ownerIn(account, body);
    const none = { accountType: 'CREDIT_ACCOUNT', systemType: 'SUPPLIER', balance: 0 };
    return { ...(findWallet(owner, 'CREDIT_ACCOUNT') ?? none), userId: BigInt(owner) };
  });

  settlement.get('/transaction/api/digital-accounts/:walletId/balance', ({ account, params }) => {
    const { state, ...wallet } = walletOf(account.mainBizAccountId);
    if (wallet.id !== params.walletId) throw new ApiError('无权查看该账户');
    return wallet;
  });

  /** Returns the records of the requested types and period. */
  function select(account: Account, body: Fields): Movement[] {
    const accountTypes = [body.accountTypeList].flat();
    const businessTypes = [body.businessTypeList].flat();
    const month = `${body.year}-${String(body.month).padStart(2, '0')}`;
    const isIn = body.month
      ? (time: string) => time.startsWith(month)
      : (time: string) => time >= String(body.startTime) && time <= String(body.endTime);
    return movementsOf(ownerIn(account, body)).filter(
      ({ accountType, businessType, createTime }) =>
        accountTypes.includes(accountType) && businessTypes.includes(businessType) && isIn(createTime),
    );
  }

  const records = '/business/page/condition/digital-accounts/trade-record';
  bff.post(`/gas-station-bff/api${records}`, ({ account, body }) => {
    const found = page(select(account, body), body);
    return { ...found, list: found.list.map(({ detail, updateTime, userId, ...listed }) => listed) };
  });

  settlement.post(`/transaction/api${records}/statistics`, ({ account, body }) =>
    totalsOf(select(account, body)),
  );

  const details = '/gas-station-bff/api/business/condition/digital-accounts/trade-record/detail';
  bff.post(details, ({ account, body }) => {
    const found = movementsOf(account.mainBizAccountId).find(
      ({ id, type }) => id === body.id && type === body.type,
    );
    if (!found) throw new ApiError('交易记录不存在');
    return { ...pick(found, ...detailKeys), ...found.detail };
  });

  return { book, bringForward, movementsOf, completeWithdrawal, walletOf };
}
