import { rounded, sumOf } from '../amounts.ts';
import { newId } from '../newId.ts';
import { timestamp } from '../timestamp.ts';

/** The wallet, or the credit account: freight that the site has paid in advance and gets back. */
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
  /** Data that is only shown in the details of the record. */
  detail: Record<string, unknown>;
  accountType?: AccountType;
  sourceId?: string;
  /** "SUPPLIER_ORDER" for the fees of supply-chain goods. */
  paymentSource?: string;
  /** Only for withdrawals: "1" = in progress, "2" = succeeded, "3" = failed. */
  withdrawStatus?: '1' | '2' | '3';
  tradeStatus?: string;
  /** The current time by default. */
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
  /** A negative number. */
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

/** The balances of the site owners and their records. They are always consistent. */
export function ledger() {
  const wallets: Wallet[] = [];
  const movements: Movement[] = [];

  const findWallet = (userId: string, accountType: AccountType) =>
    wallets.find((one) => one.userId === userId && one.accountType === accountType);

  /** Returns a wallet, which is created if necessary. */
  function walletOf(userId: string, accountType: AccountType = 'MEMBER'): Wallet {
    const known = findWallet(userId, accountType);
    if (known) return known;
    const empty = newWallet(userId, accountType);
    wallets.push(empty);
    return empty;
  }

  /** Applies a movement to its wallet, or undoes it if `times` is -1. */
  function move({ userId, accountType, businessType, operateType, tradeAmount }: Movement, times = 1) {
    const wallet = walletOf(userId, accountType);
    const change = times * (operateType === 'IN' ? tradeAmount : -tradeAmount);
    // A refund reduces the income instead of counting as an expense.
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

    /** Ends a withdrawal. If it has failed, the money returns to the wallet. */
    completeWithdrawal(movement: Movement, succeeded: boolean): void {
      if (movement.withdrawStatus !== '1') return;
      if (!succeeded) move(movement, -1);
      const withdrawStatus = succeeded ? '2' : '3';
      Object.assign(movement, { withdrawStatus, tradeStatus: withdrawStatus, updateTime: timestamp() });
    },

    /**
     * Sets the wallet's current balance. The difference to its records counts as income from before the first
     * record.
     */
    bringForward(wallet: Wallet, balance: number, walletOutcome = wallet.walletOutcome): void {
      const walletIncome = rounded(balance - walletOutcome);
      Object.assign(wallet, { balance, useableBalance: balance, withdrawableBalance: balance });
      Object.assign(wallet, { walletIncome, walletOutcome });
    },

    /** The newest come first. */
    movementsOf: (userId: string): Movement[] =>
      movements
        .filter((one) => one.userId === userId)
        .reverse()
        .sort((one, other) => other.createTime.localeCompare(one.createTime)),
  };
}

/** Returns the total income and expenses. Failed withdrawals aren't included. */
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
