import { rounded, sumOf } from '../amounts.ts';
import { newId } from '../newId.ts';
import { timestamp } from '../timestamp.ts';

/** The owner's own money, or what the site is owed of freight that it has paid in advance. */
type AccountType = 'MEMBER' | 'CREDIT_ACCOUNT';

export interface Entry {
  businessType:
    | 'PRODUCTION_MEANS_PAYMENT'
    | 'MARKET_ORDER_WRITE_OFF'
    | 'MARKET_ORDER_USER_REFUND'
    | 'CREDIT_ACCOUNT_OUT'
    | 'FREIGHT_PAY_PAID_SETTLE'
    | 'SUPPLIER_PREPAYMENT'
    | 'WITHDRAW_EXPENSE';
  operateType: 'IN' | 'OUT';
  tradeAmount: number;
  /** What only the details of the record show. */
  detail: Record<string, unknown>;
  accountType?: AccountType;
  sourceId?: string;
  /** "SUPPLIER_ORDER": fees for handing out supply-chain goods. */
  paymentSource?: string;
  /** "1" in progress, "2" succeeded, "3" failed: of withdrawals only. */
  withdrawStatus?: '1' | '2' | '3';
  tradeStatus?: string;
  /** Now when left out. */
  createTime?: string;
}

type Wallet = ReturnType<typeof newWallet>;
export type Movement = ReturnType<typeof newMovement>;

const newWallet = (userId: string, accountType: AccountType) => ({
  accountType,
  balance: 0,
  freezeBalance: 0,
  id: newId(),
  state: 1,
  systemType: 'SUPPLIER',
  useableBalance: 0,
  userId,
  walletIncome: 0,
  /** Below zero. */
  walletOutcome: 0,
  withdrawableBalance: 0,
  multiChannelFlag: false,
});

function newMovement(wallet: Wallet, { createTime = timestamp(), ...entry }: Entry) {
  const { sourceId = null, paymentSource = null, withdrawStatus = null } = entry;
  const id = newId();
  return {
    ...entry,
    id,
    accountType: wallet.accountType,
    userId: wallet.userId,
    digitalAccountId: wallet.id,
    type: wallet.accountType === 'MEMBER' ? 'DIGITAL' : 'CREDIT',
    tradeNumber: `LS${createTime.replace(/\D/g, '')}${id.slice(-6)}`,
    sourceId,
    paymentSource,
    withdrawStatus,
    tradeStatus: entry.tradeStatus ?? withdrawStatus,
    createTime,
    updateTime: createTime,
    delFlag: false,
  };
}

/** What the site owners have, and every movement of it: the one follows from the other. */
export function ledger() {
  const wallets: Wallet[] = [];
  const movements: Movement[] = [];

  const findWallet = (userId: string, accountType: AccountType) =>
    wallets.find((one) => one.userId === userId && one.accountType === accountType);

  /** Made at its first use. */
  function walletOf(userId: string, accountType: AccountType = 'MEMBER'): Wallet {
    const known = findWallet(userId, accountType);
    if (known) return known;
    const empty = newWallet(userId, accountType);
    wallets.push(empty);
    return empty;
  }

  /** Undoes a movement when `times` is -1. */
  function move({ userId, accountType, businessType, operateType, tradeAmount }: Movement, times = 1) {
    const wallet = walletOf(userId, accountType);
    const change = times * (operateType === 'IN' ? tradeAmount : -tradeAmount);
    // A refund isn't spent: it takes back what was earned.
    const isEarned = operateType === 'IN' || businessType === 'MARKET_ORDER_USER_REFUND';
    const total = isEarned ? 'walletIncome' : 'walletOutcome';
    for (const key of ['balance', 'useableBalance', 'withdrawableBalance', total] as const) {
      wallet[key] = rounded(wallet[key] + change);
    }
  }

  return {
    findWallet,
    walletOf,

    book(userId: string, entry: Entry): Movement {
      const movement = newMovement(walletOf(userId, entry.accountType), entry);
      movements.push(movement);
      if (movement.withdrawStatus !== '3') move(movement);
      return movement;
    },

    /** A failed one returns to the wallet. */
    completeWithdrawal(movement: Movement, succeeded: boolean): void {
      if (movement.withdrawStatus !== '1') return;
      if (!succeeded) move(movement, -1);
      const withdrawStatus = succeeded ? '2' : '3';
      Object.assign(movement, { withdrawStatus, tradeStatus: withdrawStatus, updateTime: timestamp() });
    },

    /** What a wallet held before its first movement here is what it lacks to have so much now. */
    bringForward(wallet: Wallet, balance: number, walletOutcome = wallet.walletOutcome): void {
      const walletIncome = rounded(balance - walletOutcome);
      Object.assign(wallet, { balance, useableBalance: balance, withdrawableBalance: balance });
      Object.assign(wallet, { walletIncome, walletOutcome });
    },

    /** The newest first. */
    movementsOf: (userId: string): Movement[] =>
      movements
        .filter((one) => one.userId === userId)
        .reverse()
        .sort((one, other) => other.createTime.localeCompare(one.createTime)),
  };
}

/** What has come in and gone out; a withdrawal that has failed is neither. */
export function totalsOf(movements: readonly Movement[]) {
  const sum = (direction: Entry['operateType']) =>
    sumOf(
      movements.filter(
        ({ operateType, withdrawStatus }) => operateType === direction && withdrawStatus !== '3',
      ),
      'tradeAmount',
    );
  return { incomeAmount: sum('IN'), outgoAmount: sum('OUT') };
}
