import { sumOf } from '#common/format/amounts.ts';
import { sessionExpiredCode } from '#common/request/request.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import { parseDateTime } from '#kv_component_library/dateTime.ts';
import { fetchDigitalAccountBalance, fetchTradeRecordDetail, fetchTradeRecordPage } from '../api.ts';
import type { DigitalAccountBalance, TradeRecord } from '../models.ts';
import { isSucceededRecord, type SentWithdrawal } from './sentWithdrawals.ts';

/** In ms. No phone's clock differs by more, and the service searches at most one year. */
const halfYear = 182 * 86_400_000;
const minute = 60_000;

/**
 * Returns how much money has left the wallet so far, in yuan. Income doesn't affect the result. Returns NaN
 * if the service doesn't send the numbers.
 */
export const spentOf = ({
  balance,
  walletIncome,
}: Pick<DigitalAccountBalance, 'balance' | 'walletIncome'>): number =>
  sumOf(walletIncome ?? Number.NaN, -(balance ?? Number.NaN));

/** Fetches the latest withdrawals, whatever date the phone's clock shows. */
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

/** Finds the record of a withdrawal. Returns 'none' only if the wallet's balance confirms that no money has left it. */
export async function findWithdrawal(sent: SentWithdrawal): Promise<TradeRecord | 'none' | 'unknown'> {
  const response = await fetchWithdrawals();
  const match = response?.ok ? await findMatchingRecord(response.data.list, sent) : 'unknown';
  if (match === 'unknown') return 'unknown';

  const isFound = match !== 'none';
  const excludesOlderRecords = sent.others !== null;
  if (isFound && excludesOlderRecords) return match;

  // The match can be an older withdrawal, and the phone's clock can be wrong.
  const recordedAt = isFound ? parseDateTime(match.createTime)?.getTime() : undefined;
  const createdAt = recordedAt ?? sent.sentAt;
  const isPlausibleTime = createdAt >= sent.sentAt - minute && createdAt <= Date.now() + minute;
  if (!isPlausibleTime) return 'unknown';

  // The service can be late with its records, so the balance has to confirm the result.
  const wallet = await withoutErrorToast(fetchDigitalAccountBalance);
  if (!wallet?.ok || sent.spent === null) return 'unknown';
  const spentSince = sumOf(spentOf(wallet.data), -sent.spent);
  const isConfirmed = isFound ? spentSince > 0 : spentSince === 0;
  return isConfirmed ? match : 'unknown';
}

/**
 * Returns the first record that may belong to this withdrawal. In doubt, a record counts as a match, so that
 * no money is sent twice.
 */
export async function findMatchingRecord(
  records: readonly TradeRecord[],
  sent: SentWithdrawal,
): Promise<TradeRecord | 'none' | 'unknown'> {
  for (const record of records) {
    if (isOtherWithdrawal(record, sent)) continue;

    const detail = await withoutErrorToast(() => fetchTradeRecordDetail(record));
    if (!detail || detail.code === sessionExpiredCode) return 'unknown';
    const cardNumber = detail.ok && detail.data?.accNum;
    const isOtherCard = cardNumber && !cardNumber.endsWith(sent.cardEnd);
    if (!isOtherCard) return record;
  }
  return 'none';
}

function isOtherWithdrawal(
  { id, tradeAmount }: TradeRecord,
  { amount, fee, others }: SentWithdrawal,
): boolean {
  const belongsToOther = id && (others?.includes(id) || isSucceededRecord(id));
  if (belongsToOther) return true;
  if (tradeAmount === null) return false;
  // Some services record a negative amount, and some include the fee.
  const difference = sumOf(Math.abs(tradeAmount), -amount);
  return Math.abs(difference) > fee;
}
