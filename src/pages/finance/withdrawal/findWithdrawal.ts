import { sumOf } from '#common/format/amounts.ts';
import { sessionExpiredCode } from '#common/request/request.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { parseDateTime } from '#kv_component_library/dateTime.ts';
import { fetchDigitalAccountBalance, fetchTradeRecordDetail, fetchTradeRecordPage } from '../api.ts';
import type { DigitalAccountBalance, TradeRecord } from '../models.ts';
import { isOfMadeWithdrawal, type SentWithdrawal } from './sentWithdrawals.ts';

/** In ms. No phone's clock is wrong by more; and the service looks through a year at most. */
const halfYear = 182 * 86_400_000;
const minute = 60_000;

/** What has left a wallet so far, in yuan: income changes nothing of it. NaN when the service doesn't tell. */
export const spentOf = ({
  balance,
  walletIncome,
}: Pick<DigitalAccountBalance, 'balance' | 'walletIncome'>): number =>
  sumOf(walletIncome ?? Number.NaN, -(balance ?? Number.NaN));

/** The newest ones, whatever day it is for the phone. */
export const fetchWithdrawals = () =>
  withoutErrorToast(() =>
    fetchTradeRecordPage(
      {
        businessTypes: ['WITHDRAW_EXPENSE'],
        period: { start: new Date(Date.now() - halfYear), end: new Date(Date.now() + halfYear) },
      },
      { pageNum: 1, pageSize: 10 },
    ),
  );

/** Its record; null when there is none, undefined when that can't be known. */
export async function findWithdrawal(sent: SentWithdrawal): Promise<TradeRecord | null | undefined> {
  const records = await fetchWithdrawals();
  const record = records?.ok ? await findAmong(records.data.list, sent) : undefined;
  if (record === undefined || (record && sent.others)) return record;
  // One that somebody else has made before can be like it; by a wrong clock, that can't be told.
  const madeAt = parseDateTime(record?.createTime)?.getTime() ?? sent.sentAt;
  if (madeAt < sent.sentAt - minute || madeAt > Date.now() + minute) return undefined;
  // Records can be late: the wallet has to agree.
  const wallet = await withoutErrorToast(fetchDigitalAccountBalance);
  if (!wallet?.ok || sent.spent === null) return undefined;
  const left = sumOf(spentOf(wallet.data), -sent.spent);
  return (record ? left > 0 : left === 0) ? record : undefined;
}

/** What can't be told from it may be it: rather none is made than two. */
export async function findAmong(
  records: readonly TradeRecord[],
  sent: SentWithdrawal,
): Promise<TradeRecord | null | undefined> {
  for (const record of records) {
    if (isOther(record, sent)) continue;
    const detail = await withoutErrorToast(() => fetchTradeRecordDetail(record));
    if (!detail || detail.code === sessionExpiredCode) return undefined;
    const accNum = detail.ok && detail.data?.accNum;
    if (!accNum || accNum.endsWith(sent.cardEnd)) return record;
  }
  return null;
}

function isOther({ id, tradeAmount }: TradeRecord, { amount, fee, others }: SentWithdrawal): boolean {
  if (id && (others?.includes(id) || isOfMadeWithdrawal(id))) return true;
  // With or without the fee: so much the wallet has lost. Some services give it below zero.
  return tradeAmount !== null && Math.abs(sumOf(Math.abs(tradeAmount), -amount)) > fee;
}
