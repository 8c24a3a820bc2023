import { sumOf } from '#common/format/amounts.ts';
import { quietly } from '#common/request/changes.ts';
import { expiredCode } from '#common/request/request.ts';
import { fetchTradeRecordDetail, fetchTradeRecordPage } from '../api.ts';
import type { TradeRecord } from '../models.ts';
import { isOfMadeWithdrawal, type SentWithdrawal } from './sentWithdrawals.ts';

/** The service gives a year at once. */
const halfYear = 182 * 86_400_000;

/** The newest hundred, also on a phone whose clock is months off. */
export const fetchWithdrawals = () =>
  quietly(() =>
    fetchTradeRecordPage(
      {
        businessTypes: ['WITHDRAW_EXPENSE'],
        period: { start: new Date(Date.now() - halfYear), end: new Date(Date.now() + halfYear) },
      },
      { pageNum: 1, pageSize: 100 },
    ),
  );

/** Its record; null when there is none, undefined when that can't be known. */
export async function findWithdrawal(sent: SentWithdrawal): Promise<TradeRecord | null | undefined> {
  const records = await fetchWithdrawals();
  return records?.ok ? findAmong(records.data.list, sent) : undefined;
}

/** What can't be told from it may be it: rather none is made than two. */
export async function findAmong(
  records: readonly TradeRecord[],
  sent: SentWithdrawal,
): Promise<TradeRecord | null | undefined> {
  for (const record of records) {
    if (isOther(record, sent)) continue;
    const detail = await quietly(() => fetchTradeRecordDetail(record));
    if (!detail || detail.code === expiredCode) return undefined;
    const accNum = detail.ok && detail.data?.accNum;
    if (!accNum || accNum.endsWith(sent.cardEnd)) return record;
  }
  return null;
}

function isOther({ id, tradeAmount }: TradeRecord, { amount, fee, others }: SentWithdrawal): boolean {
  if (id && (others.includes(id) || isOfMadeWithdrawal(id))) return true;
  // With or without the fee: so much the wallet has lost. Some services give it below zero.
  return tradeAmount !== null && Math.abs(sumOf(Math.abs(tradeAmount), -amount)) > fee;
}
