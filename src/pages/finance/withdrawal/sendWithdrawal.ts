import { money, sumOf } from '#common/format/amounts.ts';
import { listOf, model, number, type Of, required, text } from '#common/models/model.ts';
import { modelPreference } from '#common/preferences.ts';
import { accepted } from '#common/request/accepted.ts';
import { findOut } from '#common/request/changes.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showOutcome, showToast } from '#kv_component_library/overlays/toast.tsx';
import { fetchTradeRecordDetail, fetchTradeRecordPage } from '../api.ts';
import type { TradeRecord } from '../models.ts';
import { createWithdrawal, type Withdrawal } from './api.ts';

/*
 * The service makes a withdrawal as often as it is asked to. So one is remembered from before it is sent until it is
 * known what has become of it, and meanwhile there is no other: if no answer comes, the records of the site's money
 * tell.
 */

const SentWithdrawal = model('SentWithdrawal', {
  userId: required(text),
  amount: required(number),
  fee: required(number),
  cardEnd: required(text),
  /** In ms. */
  sentAt: required(number),
  /** The withdrawals that were recorded before. */
  others: required(listOf(text)),
});
type SentWithdrawal = Of<typeof SentWithdrawal>;

/** It outlives the app and a login that expires: both happen while users wait for their money. */
const sentWithdrawal = modelPreference('sentWithdrawal', 'phone', SentWithdrawal);

/** The site's own that may or may not have been made. */
export function unsettledWithdrawal(): SentWithdrawal | null {
  const sent = sentWithdrawal.read();
  return sent?.userId === mainAccount().bizAccountId ? sent : null;
}

/** By what the details of a withdrawal are found; the id may be missing. */
interface RecordKey {
  id: string;
  type: string;
}

let underway: Promise<RecordKey | undefined> | undefined;

function follow(settling: Promise<RecordKey | undefined>): Promise<RecordKey | undefined> {
  underway = settling.finally(() => {
    underway = undefined;
  });
  return underway;
}

/** Moves the money once or not at all and tells the user which, wherever they are then. Answers its record. */
export async function sendWithdrawal(withdrawal: Withdrawal): Promise<RecordKey | undefined> {
  if (!underway && !unsettledWithdrawal()) return follow(send(withdrawal));
  showToast('正在处理上一笔提现，请稍候');
  return undefined;
}

/** Finds out what has become of the last one, if that isn't known. Answers its record. */
export const settleWithdrawal = (): Promise<RecordKey | undefined> => {
  const sent = unsettledWithdrawal();
  return underway ?? follow(sent ? settle(sent) : Promise.resolve(undefined));
};

/** The last one that the records didn't have. Long after its answer was lost it may have been made all the same. */
let missing: SentWithdrawal | undefined;

/** Those whose answers have come: the list of records can be behind. */
const made: string[] = [];

async function send(withdrawal: Withdrawal): Promise<RecordKey | undefined> {
  const { amount, fee, card } = withdrawal;
  const sentAt = Date.now();
  const before = await runWithLoading(() => fetchWithdrawals(sentAt));
  if (!accepted(before)) return undefined;
  const lost = missing;
  const late = lost ? await findRecord(lost, before.data.list) : null;
  if (late === undefined) return undefined;
  missing = undefined;
  if (lost && late) return tellFound(lost, late);

  const sent = {
    userId: mainAccount().bizAccountId,
    amount,
    fee: fee.payable,
    cardEnd: card.accNum.slice(-4),
    sentAt,
    others: [...made, ...before.data.list.map(({ id }) => id)],
  };
  await sentWithdrawal.save(sent);
  const answer = await runWithLoading(() => createWithdrawal(withdrawal));
  if (!answer) return settle(sent);

  await sentWithdrawal.remove();
  if (!accepted(answer, '提现失败')) return undefined;
  showOutcome('提现成功');
  const { digitalAccountDetailId: id = '', type = '' } = answer.data ?? {};
  made.push(id);
  return { id, type };
}

/** ms after which no request can still be on its way. */
const longestWay = 60_000;

async function settle(sent: SentWithdrawal): Promise<RecordKey | undefined> {
  let record: RecordKey | null | undefined;
  let isMade: boolean | null | undefined;
  do {
    isMade = await findOut(
      async () => {
        const records = await fetchWithdrawals(sent.sentAt);
        record = records?.ok ? await findRecord(sent, records.data.list) : undefined;
        return record === undefined ? null : record !== null;
      },
      {
        isOver: Date.now() - sent.sentAt > longestWay,
        isWanted: () => unsettledWithdrawal()?.sentAt === sent.sentAt,
        onUnknown: () => {},
      },
    );
  } while (isMade === null);
  // Another login: its owner will find out.
  if (isMade === undefined) return undefined;

  await sentWithdrawal.remove();
  if (record) return tellFound(sent, record);
  missing = sent;
  void showTipDialog(appNavigator, `提现 ¥${money(sent.amount)} 未提交，资金未转出，请重新提现`);
  return undefined;
}

function tellFound({ amount }: SentWithdrawal, record: RecordKey): RecordKey {
  showOutcome(`提现处理中：¥${money(amount)}`);
  return record;
}

/** Null when it isn't among these records, undefined when that can't be known. */
async function findRecord(
  { amount, fee, cardEnd, others }: SentWithdrawal,
  records: readonly TradeRecord[],
): Promise<RecordKey | null | undefined> {
  for (const { id, type, tradeAmount } of records) {
    // With or without the fee: so much the wallet has lost. What can't be read may be it.
    const isOther = Math.abs(sumOf(tradeAmount, -amount)) > fee;
    if (isOther || others.includes(id)) continue;
    const detail = await fetchTradeRecordDetail({ id, type });
    if (!detail?.ok) return undefined;
    const accNum = detail.data?.accNum;
    if (!accNum || accNum.endsWith(cardEnd)) return { id, type };
  }
  return null;
}

const day = 86_400_000;

/** Those around a time, as phones can be wrong about theirs. Nobody makes a hundred in three days. */
const fetchWithdrawals = (time: number) =>
  fetchTradeRecordPage(
    {
      businessTypes: ['WITHDRAW_EXPENSE'],
      period: { start: new Date(time - day), end: new Date(time + day) },
    },
    { pageNum: 1, pageSize: 100 },
  );
