import { tellOutcome } from '#common/request/accepted.ts';
import { findOut } from '#common/request/changes.ts';
import { expiredCode } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showOutcome, showToast } from '#kv_component_library/overlays/toast.tsx';
import { moneyText } from '#kv_ui/moneyText.ts';
import type { TradeRecord } from '../models.ts';
import { createWithdrawal, type Withdrawal } from './api.ts';
import { fetchWithdrawals, findAmong, findWithdrawal, type RecordKey } from './findWithdrawal.ts';
import {
  markMade,
  missingWithdrawals,
  remember,
  type SentWithdrawal,
  unsettledWithdrawal,
} from './sentWithdrawals.ts';

/*
 * The service makes a withdrawal as often as it is asked to. So one is remembered from before it is sent until it is
 * known what has become of it, and meanwhile there is no other: if no answer comes, the records of the site's money
 * tell.
 */

/** By owner. */
const underway = new Map<string, Promise<RecordKey | undefined>>();

function follow(settling: Promise<RecordKey | undefined>): Promise<RecordKey | undefined> {
  const owner = mainAccount().bizAccountId;
  const ending = settling.finally(() => underway.delete(owner));
  underway.set(owner, ending);
  return ending;
}

/** Moves the money once or not at all and tells the user which, wherever they are then. Answers its record. */
export async function sendWithdrawal(withdrawal: Withdrawal): Promise<RecordKey | undefined> {
  const isFirst = !underway.has(mainAccount().bizAccountId) && !unsettledWithdrawal();
  if (isFirst) return follow(send(withdrawal));
  showToast('正在处理上一笔提现，请稍候');
  return undefined;
}

/** Finds out what has become of the last one, if that isn't known. Answers its record. */
export async function settleWithdrawal(): Promise<RecordKey | undefined> {
  const sent = unsettledWithdrawal();
  return underway.get(mainAccount().bizAccountId) ?? (sent && follow(search(sent, sent.sentAt)));
}

const nameOf = ({ amount }: { amount: number }) => `提现 ¥${moneyText(amount)}`;

async function send(withdrawal: Withdrawal): Promise<RecordKey | undefined> {
  const others = await runWithLoading(() => lookBefore(withdrawal));
  if (!others) return undefined;

  const { amount, fee, card } = withdrawal;
  const sent: SentWithdrawal = {
    userId: mainAccount().bizAccountId,
    amount,
    fee: fee.payable,
    cardEnd: card.accNum.slice(-4),
    sentAt: Date.now(),
    others,
    isMissing: false,
  };
  await remember(sent);
  const answer = await runWithLoading(() => createWithdrawal(withdrawal));
  const outcome = { about: `¥${moneyText(amount)}`, done: '提现成功', failed: '提现失败' };
  if (answer?.ok) {
    const { digitalAccountDetailId: id = '', type = '' } = answer.data ?? {};
    await markMade(sent, id);
    tellOutcome(answer, outcome);
    return { id, type };
  }

  // Browsers quietly send again what a broken connection has swallowed: when the service refuses the second copy,
  // it may have made the first.
  const isRefused = answer && (await runWithLoading(() => findWithdrawal(sent))) === null;
  if (!isRefused) return search(sent, Date.now());
  await remember({ ...sent, isMissing: true });
  tellOutcome(answer, outcome);
  return undefined;
}

/** The ids of all that is recorded already. Without them nothing is sent, and the user knows why. */
async function lookBefore(withdrawal: Withdrawal): Promise<string[] | undefined> {
  const answer = await fetchWithdrawals();
  const records = answer?.ok ? answer.data.list : undefined;
  const late = records && (await findLate(records));
  if (records && late === null) return records.map(({ id }) => id);
  if (late) {
    await markMade(late.sent, late.record.id);
    const state = `之前的${nameOf(late.sent)} 已提交，请查看收支记录`;
    void showTipDialog(appNavigator, `${state}。本次提现未提交，如仍需提现请重新操作`);
  } else if (answer?.code !== expiredCode) {
    showOutcome(`${nameOf(withdrawal)} 未提交，资金未转出，请稍后重试`);
  }
  return undefined;
}

/** One that was missing and has come since; null when there is none, undefined when that can't be known. */
async function findLate(records: readonly TradeRecord[]) {
  for (const sent of missingWithdrawals()) {
    const record = await findAmong(records, sent);
    if (record !== null) return record && { sent, record };
  }
  return null;
}

/** ms after which nobody works on a request any more: gateways and banks give up after a minute or so. */
const longestWork = 100_000;

/** `since`: later, nothing of it has left the phone. */
async function search(sent: SentWithdrawal, since: number): Promise<RecordKey | undefined> {
  const isOver = () => Date.now() - since > longestWork;
  let record: RecordKey | null | undefined;
  let isMissing = false;
  const isMade = await findOut(
    async () => {
      // Records that were read before can't tell that it won't come.
      const isLate = isOver();
      record = await findWithdrawal(sent);
      isMissing = isLate && record === null;
      return record ? true : isMissing ? false : null;
    },
    {
      isOver: isOver(),
      isWanted: () => unsettledWithdrawal()?.sentAt === sent.sentAt,
      onUnknown: () => {},
    },
  );
  // Another login: its owner will find out.
  if (isMade === undefined) return undefined;

  if (record) {
    await markMade(sent, record.id);
    showOutcome(`提现处理中：¥${moneyText(sent.amount)}`);
    return record;
  }
  await remember({ ...sent, isMissing: true });
  const verdict = isMissing
    ? `${nameOf(sent)} 未提交，资金未转出，请重新提现`
    : `暂时无法确认${nameOf(sent)} 是否成功，再次提现前请先核实收支记录和银行到账情况`;
  void showTipDialog(appNavigator, verdict);
  return undefined;
}
