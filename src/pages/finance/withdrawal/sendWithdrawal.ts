import { type AppliedCheck, pollUntilKnown } from '#common/request/pollUntilKnown.ts';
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
import { fetchWithdrawals, findMatchingRecord, findWithdrawal, spentOf } from './findWithdrawal.ts';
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
 * The service doesn't detect duplicates: each request moves money. So a withdrawal is stored before it is sent, and no
 * other can be sent until its outcome is known. If no response comes, the trade records show the outcome.
 */

/** The service may return no ID. Then a page shows `result` instead of the record. */
interface RecordedWithdrawal extends Pick<TradeRecord, 'id' | 'type'> {
  result?: WithdrawalResult;
}

type SendingRoute = Pick<Route, 'isOnTop'>;

/** The withdrawals that are being sent or resolved, by the owner's account ID. */
const runningWithdrawals = new Map<string, Promise<RecordedWithdrawal | undefined>>();

function trackRunning(
  withdrawal: Promise<RecordedWithdrawal | undefined>,
): Promise<RecordedWithdrawal | undefined> {
  const owner = mainAccount().bizAccountId;
  const tracked = withdrawal.finally(() => runningWithdrawals.delete(owner));
  runningWithdrawals.set(owner, tracked);
  return tracked;
}

/**
 * Sends a withdrawal at most once, shows the outcome on whatever page the user is then, and returns the record. Sends
 * nothing if the user leaves the route before.
 */
export async function sendWithdrawal(
  route: SendingRoute,
  withdrawal: Withdrawal,
): Promise<RecordedWithdrawal | undefined> {
  const earlier = await fetchWithLoading(route, checkEarlierWithdrawals);
  if (!earlier) return undefined;
  const { recordIds, possiblySent } = earlier;
  if (possiblySent.length && !(await confirmAnother(possiblySent))) return undefined;

  const isBusy = runningWithdrawals.has(mainAccount().bizAccountId) || pendingWithdrawal();
  if (isBusy) {
    showToast('正在处理上一笔提现，请稍候');
    return undefined;
  }
  return trackRunning(send(route, withdrawal, recordIds));
}

interface PossiblySent {
  sent: SentWithdrawal;
  match: TradeRecord | 'unknown';
}

/** Returns the IDs of the existing records, and the missing withdrawals that may have been recorded since. */
async function checkEarlierWithdrawals() {
  if (!(await ensureOnline())) return null;
  const response = await fetchWithdrawals();
  if (response?.code === sessionExpiredCode) return null;

  const records = response?.ok ? response.data.list : null;
  const possiblySent: PossiblySent[] = [];
  for (const sent of missingWithdrawals()) {
    const match = records ? await findMatchingRecord(records, sent) : 'unknown';
    if (match !== 'none') possiblySent.push({ sent, match });
  }
  return { recordIds: records?.map(({ id }) => id) ?? null, possiblySent };
}

/** Asks whether to send another withdrawal although earlier ones may have succeeded. */
async function confirmAnother(possiblySent: readonly PossiblySent[]): Promise<boolean> {
  const names = possiblySent.map(({ sent }) => nameOf(sent)).join('、');
  const confirmMessage = `之前的${names} 可能已成功，请先核实收支记录和银行到账情况`;
  const isConfirmed = await showConfirmDialog(appNavigator, confirmMessage, '继续提现');
  for (const { sent, match } of possiblySent) {
    if (match !== 'unknown') await markSucceeded(sent, match.id);
  }
  invalidateQueries('money');
  return isConfirmed === true;
}

/** Finds out the outcome of the last withdrawal, if it is still unknown. Returns its record. */
export async function resolvePendingWithdrawal(): Promise<RecordedWithdrawal | undefined> {
  const running = runningWithdrawals.get(mainAccount().bizAccountId);
  if (running) return running;
  const sent = pendingWithdrawal();
  return sent && trackRunning(resolveOutcome(sent, null));
}

const nameOf = ({ amount }: { amount: number }) => `提现 ¥${moneyText(amount)}`;

async function send(
  route: SendingRoute,
  withdrawal: Withdrawal,
  earlierRecordIds: string[] | null,
): Promise<RecordedWithdrawal | undefined> {
  const { amount, fee, card, wallet } = withdrawal;
  const sent: SentWithdrawal = {
    userId: mainAccount().bizAccountId,
    amount,
    fee: fee.payable,
    cardEnd: card.accNum.slice(-4),
    sentAt: Date.now(),
    others: earlierRecordIds,
    spent: spentOf(wallet),
    isMissing: false,
  };
  const response = await runWithLoading(async () => {
    await savePending(sent);
    return createWithdrawal(withdrawal);
  });
  // Check the outcome even if the service returned an error. Browsers silently resend a request when the
  // connection breaks, so the service may have accepted the first copy and rejected the second.
  if (!response?.ok) return resolveOutcome(sent, response, route);

  const { digitalAccountDetailId: id = '', type = '', ...details } = response.data ?? {};
  await markSucceeded(sent, id);
  showResultToast(userStoppedWaiting(response) ? `提现处理中：¥${moneyText(amount)}` : '提现成功');
  return { id, type, result: { ...withdrawal, ...details } };
}

/**
 * Waits until the outcome of a withdrawal is known, then stores and shows it. `errorResponse` is the error
 * returned by the service, or null if no response came.
 */
async function resolveOutcome(
  sent: SentWithdrawal,
  errorResponse: ApiResponse<unknown> | null,
  route?: SendingRoute,
): Promise<RecordedWithdrawal | undefined> {
  const match = await waitForRecord(sent, errorResponse !== null);
  if (match === 'cancelled') return undefined;

  // Even without a record, the money may have left the wallet.
  invalidateQueries('money');
  if (match !== 'none' && match !== 'unknown') {
    await markSucceeded(sent, match.id);
    showResultToast(`提现${withdrawStatusLabel(match) || '处理中'}：¥${moneyText(sent.amount)}`);
    return match;
  }

  const hasError = errorResponse !== null && match === 'none';
  await (hasError ? removePending(sent) : savePending({ ...sent, isMissing: true }));
  const isAlreadyShown = errorResponse?.code === sessionExpiredCode;
  if (isAlreadyShown) return undefined;
  if (hasError) showErrorResponse(errorResponse, sent, route);
  else showMissing(match, sent, errorResponse?.message);
  return undefined;
}

/**
 * Time in ms after which a request without a response can't succeed any more. Gateways and banks time out
 * after about a minute.
 */
const maxProcessingTime = 100_000;

/** Time in ms after which an error is final, even if the records can't be checked. */
const errorCheckMs = 5000;

/** Polls for the record of a withdrawal. Cancelled when another user logs in. */
async function waitForRecord(
  sent: SentWithdrawal,
  hasError: boolean,
): Promise<TradeRecord | 'none' | 'unknown' | 'cancelled'> {
  // Not Date.now(), because the network may correct the phone's clock meanwhile.
  const startedAt = performance.now();
  let match = 'unknown' as TradeRecord | 'none' | 'unknown';
  const checkApplied: AppliedCheck = async () => {
    // Measured before the request, because a record can be created right after the service has read the list.
    const elapsed = performance.now() - startedAt;
    match = await findWithdrawal(sent);
    if (match !== 'none' && match !== 'unknown') return 'applied';

    const canStillSucceed = !hasError && elapsed <= maxProcessingTime;
    const isFinallyMissing = match === 'none' && !canStillSucceed;
    const isCheckOver = hasError && elapsed >= errorCheckMs;
    return isFinallyMissing || isCheckOver ? 'notApplied' : 'unknown';
  };

  const outcome = await pollUntilKnown(checkApplied, {
    isProcessed: hasError,
    shouldContinue: () => pendingWithdrawal()?.sentAt === sent.sentAt,
    onUnknown: () => {},
  });
  return outcome === 'unknown' || outcome === 'cancelled' ? outcome : match;
}

/** Shows the service's error message. Adds the name of the withdrawal if the user has left the page. */
function showErrorResponse(
  errorResponse: ApiResponse<unknown>,
  sent: SentWithdrawal,
  route: SendingRoute | undefined,
): void {
  const { code, message } = errorResponse;
  const isUserWaiting = route?.isOnTop && !userStoppedWaiting(errorResponse);
  const text = isUserWaiting ? message || '提现失败' : `${nameOf(sent)} 失败${message && `：${message}`}`;
  showResultToast(text, code === outdatedTermsCode ? undefined : 'cross');
}

function showMissing(match: 'none' | 'unknown', sent: SentWithdrawal, errorMessage = ''): void {
  const explanation =
    match === 'none'
      ? `${nameOf(sent)} 未提交，资金未转出，请重新提现`
      : `暂时无法确认${nameOf(sent)} 是否成功，再次提现前请先核实收支记录和银行到账情况`;
  void showTipDialog(appNavigator, `${errorMessage}\n${explanation}`.trim());
}
