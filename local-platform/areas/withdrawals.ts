/*
 * Lets an account list its bank cards, ask for its withdrawal terms and move money from its wallet
 * to a card. Wallet, cards and terms are looked up by `mainBizAccountId`, so an id in a request
 * can't select those of another account. Balances and movements belong to the finance area, while
 * the cards are kept here. `check` holds the conditions for a withdrawal and serves both the
 * preliminary check and the withdrawal itself, which then books a movement and notifies the owner.
 */
import { ApiError } from '../ApiError.ts';
import { rounded, sumOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { commissionRate, freeAmount } from '../finance/commission.ts';
import type { Movement } from '../finance/ledger.ts';
import { newWithdrawal } from '../finance/newWithdrawal.ts';
import { withdrawalNotice } from '../finance/withdrawalNotice.ts';
import type { Account } from '../newAccount.ts';
import { newId } from '../newId.ts';
import { page } from '../page.ts';
import type { Fields } from '../services.ts';
import { timestamp } from '../timestamp.ts';
import { accounts } from './accounts.ts';
import { finance } from './finance.ts';
import { notices } from './notices.ts';

/** Time in ms until a withdrawal arrives at the bank. */
const transferTime = 30_000;

const card = (accName: string, accPhone: string, bankName: string, accNum: string) => ({
  id: newId(),
  accName,
  accNum,
  accPhone,
  bankName,
  cardType: '储蓄卡',
});

/** Withdrawals from the owners' wallets to their bank cards. */
export function withdrawals({ settlement, use, isBusy }: Platform) {
  const { person } = use(accounts);
  const { book, movementsOf, completeWithdrawal, walletOf } = use(finance);
  const { notify } = use(notices);

  const notifyOwner = (movement: Movement) =>
    notify({ bizAccountId: movement.userId }, ...withdrawalNotice(movement));

  // Built once per platform, so a card keeps its id between the request for the list and the
  // withdrawal that names it in `bankCardId`.
  const cards = new Map([
    [
      person('13800000001').bizAccountId,
      [
        card('王建国', '13800000001', '工商银行', '6222000000001234567'),
        card('王建国', '13800000001', '建设银行', '6217000000007654321'),
        card('王建国', '13800000001', '邮政储蓄', '6210000000002468013'),
      ],
    ],
  ]);
  // An account without an entry gets an empty list: its first card is null, and `check` rejects
  // its withdrawals.
  const cardsOf = (account: Account) => cards.get(account.mainBizAccountId) ?? [];

  // The routes below call this for its exception. The wallet comes from the account, and the id in
  // the URL only has to match it.
  function ownWallet(account: Account, walletId: string | undefined) {
    const wallet = walletOf(account.mainBizAccountId);
    if (wallet.id !== walletId) throw new ApiError('无权查看该账户');
    return wallet;
  }

  settlement.get('/transaction/api/condition/digital-accounts/:walletId/bank-cards', (call) => {
    ownWallet(call.account, call.params.walletId);
    return cardsOf(call.account)[0] ?? null;
  });

  const relations = '/transaction/api/page/condition/digital-accounts/:walletId/digital-card-relations';
  settlement.post(relations, ({ account, params, body }) => {
    ownWallet(account, params.walletId);
    return page(cardsOf(account), body);
  });

  function termsOf(userId: string) {
    const today = timestamp().slice(0, 10);
    // Relies on `createTime` starting with the date in the format of `timestamp()`. Movements with
    // status '3' don't use up the free amount.
    const used = movementsOf(userId).filter(
      ({ businessType, createTime, withdrawStatus }) =>
        businessType === 'WITHDRAW_EXPENSE' && createTime.startsWith(today) && withdrawStatus !== '3',
    );
    // If the free amount were 1000, withdrawals of 300 and 900 today would leave -200, so 0 is
    // returned.
    return {
      userId,
      withdrawCommissionEnable: true,
      withdrawCommissionRate: commissionRate,
      withdrawFreeAmount: Math.max(0, rounded(freeAmount - sumOf(used, 'tradeAmount'))),
    };
  }

  settlement.get('/transaction/api/business/user-withdraw-config', ({ account, query }) => {
    if (query.userId !== account.mainBizAccountId) throw new ApiError('无权查看该账户');
    return termsOf(account.mainBizAccountId);
  });

  /** Checks a withdrawal and returns its bank card. */
  function check(account: Account, body: Fields) {
    const userId = account.mainBizAccountId;
    if (body.userId !== userId) throw new ApiError('无权操作该账户');
    const target = cardsOf(account).find(({ id }) => id === body.bankCardId);
    if (!target) throw new ApiError('银行卡不存在');
    const amount = Number(body.withdrawAmount);
    // Negated so that NaN, the result of a missing or non-numeric amount, is rejected too. `amount
    // <= 0` would let it pass.
    if (!(amount > 0)) throw new ApiError('提现金额不正确');
    if (amount > walletOf(userId).withdrawableBalance) throw new ApiError('可提现余额不足');
    const terms = termsOf(userId);
    // The app sends the rate as a number but the free amount as a text like "7.50", so only the
    // latter is converted. As this comparison comes last, changed terms are reported only for a
    // withdrawal that is otherwise valid.
    const isCurrent =
      body.withdrawCommissionRate === terms.withdrawCommissionRate &&
      Number(body.withdrawFreeAmount) === terms.withdrawFreeAmount;
    if (!isCurrent) throw new ApiError('服务费设置已更新，请重新确认', 'WITHDRAW_CHECK_ERR_03');
    return target;
  }

  settlement.post('/transaction/api/financial/withdrawal-check', ({ account, body }) => {
    check(account, body);
  });

  settlement.post('/transaction/api/withdraw-records', ({ account, body }) => {
    // Checked again because the terms can change after the preliminary check. If another
    // withdrawal has used up part of the free amount since, the old `withdrawFreeAmount` no longer
    // matches, and nothing is booked.
    const target = check(account, body);
    const wallet = walletOf(account.mainBizAccountId);
    const fee = Number(body.withdrawCommission);
    const arrival = Number(body.actualWithdrawAmount);
    const withdrawal = newWithdrawal(target, arrival, fee);
    // Because of rounding, fee and arrival together can exceed the balance by 0.01.
    const tradeAmount = Math.min(withdrawal.tradeAmount, wallet.withdrawableBalance);
    // With 100.00 withdrawable and a trade amount of 100.01, 100.00 is booked. The limit has to be
    // taken before this call.
    const movement = book(account.mainBizAccountId, { ...withdrawal, tradeAmount });
    notifyOwner(movement);
    if (isBusy) {
      // The response doesn't wait for this, so it carries the status from the booking. `unref`
      // keeps a pending transfer from holding the process open.
      setTimeout(() => {
        completeWithdrawal(movement, true);
        notifyOwner(movement);
      }, transferTime).unref();
    }
    return {
      balance: wallet.balance,
      bankName: target.bankName,
      bankCardNumber: target.accNum,
      tradeNumber: movement.tradeNumber,
      withdrawAmount: Number(body.withdrawAmount),
      withdrawId: withdrawal.sourceId,
      withdrawStatus: movement.withdrawStatus,
      withdrawTime: movement.createTime,
      withdrawCommission: fee,
      withdrawCommissionRate: body.withdrawCommissionRate,
      digitalAccountDetailId: movement.id,
      businessType: movement.businessType,
      type: movement.type,
      digitalAccountId: wallet.id,
      userId: wallet.userId,
    };
  });
}
