import { rounded } from '../amounts.ts';
import { newId } from '../newId.ts';
import type { Entry } from './ledger.ts';

/** Creates a withdrawal to a bank card. The wallet pays the fee in addition to the amount that arrives. */
export const newWithdrawal = (
  { bankName, accNum }: { bankName: string; accNum: string },
  arrival: number,
  fee: number,
) =>
  ({
    businessType: 'WITHDRAW_EXPENSE',
    operateType: 'OUT',
    tradeAmount: rounded(arrival + fee),
    withdrawStatus: '1',
    sourceId: newId(),
    detail: {
      bankName,
      accNum,
      actualWithdrawAmount: arrival,
      withdrawCommission: fee,
      withdrawCommissionFlag: fee > 0,
    },
  }) satisfies Entry;
