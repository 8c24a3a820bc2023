/*
 * Turns a withdrawal's ledger record into an event name and its data, with only the last four card
 * digits.
 */
import type { Movement } from './ledger.ts';

/**
 * Keyed by `withdrawStatus`. A null status counts as 1, a withdrawal just applied for.
 */
const actions = {
  1: 'supplier_withdraw_apply',
  2: 'supplier_withdraw_success',
  3: 'supplier_withdraw_fail',
} as const;

/** Returns the arguments of the notice about a withdrawal in its current state. */
export const withdrawalNotice = ({ withdrawStatus, detail, createTime, updateTime }: Movement) =>
  [
    actions[withdrawStatus ?? 1],
    {
      withdrawAmount: Number(detail.actualWithdrawAmount),
      withdrawCommission: Number(detail.withdrawCommission),
      bankName: String(detail.bankName),
      bankCardNumber: String(detail.accNum).slice(-4),
      withdrawTime: createTime,
      withdrawEndTime: withdrawStatus === '1' ? '' : updateTime,
    },
  ] as const;
