import { pollUntilKnown } from '#common/request/pollUntilKnown.ts';
import { type ApiResponse, ensureOnline, sessionExpiredCode } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { showConfirmDialog, showTipDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { invalidateQueries } from '#kv_component_library/navigation/invalidation.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import {
  fetchWithLoading,
  runWithLoading,
  userStoppedWaiting,
} from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { moneyText } from '#kv_ui/moneyText.ts';
import type { TradeRecord } from '../models.ts';
import { createWithdrawal, outdatedTermsCode, type Withdrawal, type WithdrawalResult } from './api.ts';
import { fetchWithdrawals, findAmong, findWithdrawal, spentOf } from './findWithdrawal.ts';
import { withdrawStatusLabel } from './models.ts';
import {
  markSucceeded,
  missingWithdrawals,
  pendingWithdrawal,
  removePending,
  type SentWithdrawal,
  savePending,
} from './sentWithdrawals.ts';

/*
 * The service makes a withdrawal as often as it is asked to. So one is remembered from before it is sent until it is
 * known what has become of it, and meanwhile there is no other: if no answer comes, the records of the site's money
 * tell.
 */

/** By what its details are found, which the service may not tell; then there is the rest of its answer. */
interface Made extends Pick<TradeRecord, 'id' | 'type'> {
  result?: WithdrawalResult;
}

/** From where it is sent. */
type Sender = Pick<Route, 'isOnTop'>;

/** By owner. */
const underway = new Map<string, Promise<Made | undefined>>();

function follow(settling: Promise<Made | undefined>): Promise<Made | undefined> {
  const owner = mainAccount().bizAccountId;
  const ending = settling.finally(() => underway.delete(owner));
  underway.set(owner, ending);
  return ending;
}

/**
 * Moves the money once or not at all and tells the user which, wherever they are then. Answers its record. Who leaves
 * the route before anything is sent has changed their mind.
 */
export async function sendWithdrawal(route: Sender, withdrawal: Withdrawal): Promise<Made | undefined> {
  const seen = await fetchWithLoading(route, lookBefore);
  if (!seen) return undefined;
  const { others, late } = seen;
  if (late.length) {
    const names = late.map(({ sent }) => nameOf(sent)).join('、');
    const question = `之前的${names} 可能已成功，请先核实收支记录和银行到账情况`;
    const isSure = await showConfirmDialog(appNavigator, question, '继续提现');
    for (const { sent, record } of late) if (record) await markSucceeded(sent, record.id);
    invalidateQueries('money');
    if (!isSure) return undefined;
  }
  const isFirst = !underway.has(mainAccount().bizAccountId) && !pendingWithdrawal();
  if (isFirst) return follow(send(route, withdrawal, others));
  showToast('正在处理上一笔提现，请稍候');
  return undefined;
}

/** What is recorded already, if that can be read, and what was missing and may have come since. */
async function lookBefore() {
  if (!(await ensureOnline())) return null;
  const answer = await fetchWithdrawals();
  if (answer?.code === sessionExpiredCode) return null;
  const records = answer?.ok ? answer.data.list : undefined;
  const late = [];
  for (const sent of missingWithdrawals()) {
    const record = records && (await findAmong(records, sent));
    if (record !== null) late.push({ sent, record });
  }
  return { others: records?.map(({ id }) => id) ?? null, late };
}

/** Finds out what has become of the last one, if that isn't known. Answers its record. */
export async function resolvePendingWithdrawal(): Promise<Made | undefined> {
  const sent = pendingWithdrawal();
  const searching = underway.get(mainAccount().bizAccountId);
  return searching ?? (sent && follow(search(sent, null)));
}

const nameOf = ({ amount }: { amount: number }) => `提现 ¥${moneyText(amount)}`;

async function send(
  route: Sender,
  withdrawal: Withdrawal,
  others: string[] | null,
): Promise<Made | undefined> {
  const { amount, fee, card, wallet } = withdrawal;
  const sent: SentWithdrawal = {
    userId: mainAccount().bizAccountId,
    amount,
    fee: fee.payable,
    cardEnd: card.accNum.slice(-4),
    sentAt: Date.now(),
    others,
    spent: spentOf(wallet),
    isMissing: false,
  };
  const answer = await runWithLoading(async () => {
    await savePending(sent);
    return createWithdrawal(withdrawal);
  });
  // Browsers quietly send again what a broken connection has swallowed: when the service refuses the second copy,
  // it may have made the first.
  if (!answer?.ok) return search(sent, answer, route);

  const { digitalAccountDetailId: id = '', type = '', ...told } = answer.data ?? {};
  await markSucceeded(sent, id);
  showResultToast(userStoppedWaiting(answer) ? `提现处理中：¥${moneyText(amount)}` : '提现成功');
  return { id, type, result: { ...withdrawal, ...told } };
}

/** ms after which nobody works on a request any more: gateways and banks give up after a minute or so. */
const longestWork = 100_000;

/** ms for which a refusal waits for records that contradict it. */
const doubt = 5000;

/** `refusal`: what the service has said to it, if anything; then nobody works on it any more. */
async function search(
  sent: SentWithdrawal,
  refusal: ApiResponse<unknown> | null,
  route?: Sender,
): Promise<Made | undefined> {
  const isOver = refusal !== null;
  // Not by the phone's clock, which the network may set right meanwhile, also between two starts of the app.
  const begunAt = performance.now();
  let record: TradeRecord | null | undefined;
  const isMade = await pollUntilKnown(
    async () => {
      // Records that were read before can't tell that it won't come.
      const waited = performance.now() - begunAt;
      const isLate = isOver || waited > longestWork;
      record = await findWithdrawal(sent);
      if (record) return true;
      return (record === null && isLate) || (refusal && waited >= doubt) ? false : null;
    },
    { isOver, isWanted: () => pendingWithdrawal()?.sentAt === sent.sentAt, onUnknown: () => {} },
  );
  // Another login: its owner will find out.
  if (isMade === undefined) return undefined;

  // The money can be gone also while no record tells.
  invalidateQueries('money');
  if (record) {
    await markSucceeded(sent, record.id);
    showResultToast(`提现${withdrawStatusLabel(record) || '处理中'}：¥${moneyText(sent.amount)}`);
    return record;
  }
  const isRefused = refusal !== null && record === null;
  await (isRefused ? removePending(sent) : savePending({ ...sent, isMissing: true }));
  // That a login has expired is known already.
  if (refusal?.code === sessionExpiredCode) return undefined;
  if (isRefused) {
    tellRefusal(refusal, sent, route);
  } else {
    const verdict =
      refusal || isMade === null
        ? `暂时无法确认${nameOf(sent)} 是否成功，再次提现前请先核实收支记录和银行到账情况`
        : `${nameOf(sent)} 未提交，资金未转出，请重新提现`;
    void showTipDialog(appNavigator, `${refusal?.message ?? ''}\n${verdict}`.trim());
  }
  return undefined;
}

/** Names the withdrawal only to users who have gone on to something else. */
function tellRefusal(refusal: ApiResponse<unknown>, sent: SentWithdrawal, route: Sender | undefined): void {
  const { code, message } = refusal;
  const isAwaited = route?.isOnTop && !userStoppedWaiting(refusal);
  const text = isAwaited ? message || '提现失败' : `${nameOf(sent)} 失败${message && `：${message}`}`;
  showResultToast(text, code === outdatedTermsCode ? undefined : 'cross');
}
