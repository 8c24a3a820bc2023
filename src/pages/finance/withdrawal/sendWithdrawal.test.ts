import { beforeEach, expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { LoginAccount, saveMainAccount } from '#common/session/accounts.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import { HttpError, type RawRequest } from '#native/http.ts';
import type { Withdrawal } from './api.ts';
import { resolvePendingWithdrawal, sendWithdrawal } from './sendWithdrawal.ts';
import { pendingWithdrawal } from './sentWithdrawals.ts';

interface Recorded {
  id: string;
  type: string;
  tradeAmount: unknown;
  /** If undefined, the service returns an error for the details. */
  accNum?: string;
  withdrawStatus?: string;
  createTime?: string;
}

/** The records of the service, the newest first; null if the request fails. */
let records: Recorded[] | null = [];
/** Total income and expenses of the wallet. */
let [earned, spent] = [1000, 0];
/** Processes a withdrawal. Returns the id of its record, an error, or null if the response gets lost. */
let create: () => string | null | { code: string; message: string };

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async ({ url, body }: RawRequest) => ({ status: 200, text: JSON.stringify(response(url, body)) }),
}));

function response(url: string, body: unknown) {
  if (url.endsWith('/trade-record')) {
    return records ? { code: '0', data: { list: records } } : { code: '1', message: '系统繁忙' };
  }
  if (url.endsWith('/detail')) {
    const found = records?.find(({ id }) => id === JSON.parse(String(body)).id);
    if (found?.accNum === 'lost') throw new HttpError('receiveTimeout');
    return found?.accNum ? { code: '0', data: found } : { code: '1', message: '无权查看' };
  }
  if (url.endsWith('/balance')) return { code: '0', data: { balance: earned - spent, walletIncome: earned } };
  const made = create();
  if (!made) throw new HttpError('receiveTimeout');
  return typeof made === 'string'
    ? { code: '0', data: { digitalAccountDetailId: made, type: 'DIGITAL' } }
    : made;
}

let count = 0;
const record = (
  tradeAmount: unknown = 100,
  accNum: string | undefined = '6222000000001234567',
): Recorded => ({
  id: String(++count),
  type: 'DIGITAL',
  tradeAmount,
  accNum,
});

const withdrawal: Withdrawal = {
  amount: 100,
  text: '100',
  fee: { total: 0.6, payable: 0.6, arrival: 100 },
  terms: { withdrawCommissionEnable: true, withdrawCommissionRate: 6, withdrawFreeAmount: 0 },
  card: { id: '1', accNum: '6222000000001234567', bankName: '', cardType: '' },
  wallet: {
    accountType: 'MEMBER',
    balance: 1000,
    withdrawableBalance: 1000,
    walletIncome: 1000,
    multiChannelFlag: false,
  },
};

/** Returns the messages that are currently shown. */
const shown = () =>
  JSON.stringify(
    [...overlays.entries, ...appNavigator.stack].map(({ view }) => view),
    (key, value) => (key === '_owner' ? undefined : value),
  );

const begin = () => sendWithdrawal({ isOnTop: true }, withdrawal);

/** Sends a withdrawal and returns the id of its record. `seconds` is the simulated time. */
async function send(seconds = 150): Promise<string | undefined> {
  const sending = begin();
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  return (await sending)?.id;
}

/** Sends another withdrawal and answers the question that the app asks before. */
async function sendAfterDialog(isConfirmed: boolean): Promise<string | undefined> {
  const sending = begin();
  await vi.advanceTimersByTimeAsync(100);
  expect(shown()).toContain('之前的提现 ¥100.00 可能已成功');
  appNavigator.top?.close(isConfirmed ? 'confirmed' : 'cancelled');
  await vi.advanceTimersByTimeAsync(1000);
  return (await sending)?.id;
}

const signIn = (bizAccountId: string) =>
  saveMainAccount(
    LoginAccount.read({ bizAccountId, accountId: '1', accountName: '1', identity: 1, baseInfo: {} }),
  );

const earlier = record();

beforeEach(async () => {
  vi.useFakeTimers();
  await openPreferences();
  // Each test uses another owner, because missing withdrawals are stored and would affect the next test.
  await signIn(`owner ${++count}`);
  records = [earlier];
  [earned, spent] = [1000, 0];
  return async () => {
    for (const route of [...appNavigator.stack]) route.close();
    await vi.runAllTimersAsync();
  };
});

test.each([
  { what: 'the same amount', found: record(), isOwn: true },
  { what: 'the amount with the fee', found: record(100.6), isOwn: true },
  { what: 'a negative amount', found: record(-100.6), isOwn: true },
  { what: 'an unreadable amount', found: record('?'), isOwn: true },
  { what: 'no amount', found: record(null), isOwn: true },
  { what: "details that can't be loaded", found: { ...record(), accNum: undefined }, isOwn: true },
  { what: 'another card', found: record(100, '6217000000007654321'), isOwn: false },
  { what: 'another amount', found: record(101), isOwn: false },
])('after a lost response, compares the newest record: $what', async ({ found, isOwn }) => {
  create = () => {
    records?.unshift(found);
    return null;
  };
  expect(await send()).toBe(isOwn ? found.id : undefined);
  expect(pendingWithdrawal()).toBeUndefined();
});

test("doesn't report a withdrawal as failed while it may still arrive", async () => {
  const slow = record();
  create = () => {
    setTimeout(() => records?.unshift(slow), 80_000);
    return null;
  };
  const sending = begin();
  await vi.advanceTimersByTimeAsync(9000);
  // The network corrects the phone's clock.
  vi.setSystemTime(Date.now() + 86_400_000);
  await vi.advanceTimersByTimeAsync(70_000);
  expect(pendingWithdrawal()).toBeDefined();
  expect(shown()).not.toContain('未提交');
  await vi.advanceTimersByTimeAsync(10_000);
  expect((await sending)?.id).toBe(slow.id);
});

test('hides failed checks, and reports the outcome of the withdrawal', async () => {
  const found = { ...record(100, 'lost'), withdrawStatus: '3' };
  create = () => {
    records?.unshift(found);
    return null;
  };
  const sending = begin();
  await vi.advanceTimersByTimeAsync(100);
  expect(shown()).not.toContain('响应超时');
  found.accNum = withdrawal.card.accNum;
  await vi.advanceTimersByTimeAsync(5000);
  expect((await sending)?.id).toBe(found.id);
  expect(shown()).toContain('提现失败：¥100.00');
});

test('asks before sending another withdrawal if a missing one appears late', async () => {
  create = vi.fn(() => null);
  expect(await send()).toBeUndefined();
  expect(shown()).toContain('提现 ¥100.00 未提交，资金未转出');
  const [first, second, third] = [record(), record(), record()];
  create = vi.fn(() => second.id);
  // The first withdrawal is still remembered, although the clock was corrected by two days and another
  // withdrawal followed.
  vi.setSystemTime(Date.now() + 2 * 86_400_000);
  expect(await send()).toBe(second.id);
  records?.unshift(second, first);
  expect(await sendAfterDialog(false)).toBeUndefined();
  expect(create).toHaveBeenCalledTimes(1);
  // The app asks only once.
  create = () => third.id;
  expect(await send(1)).toBe(third.id);
});

test('recognises the first withdrawal although its repeated request was rejected', async () => {
  const errorResponse = { code: 'WITHDRAW_CHECK_ERR_03', message: '服务费已更新' };
  const first = record();
  create = () => {
    records?.unshift(first);
    return errorResponse;
  };
  expect(await send()).toBe(first.id);
  create = () => errorResponse;
  expect(await send(1)).toBeUndefined();
  expect(shown()).toContain('服务费已更新');
  expect(pendingWithdrawal()).toBeUndefined();
});

test('shows at once why a withdrawal was rejected, even without records', async () => {
  create = () => {
    records = null;
    return { code: '1', message: '银行系统维护中' };
  };
  expect(await send(6)).toBeUndefined();
  expect(shown()).toContain('银行系统维护中');
  expect(shown()).toContain('暂时无法确认提现 ¥100.00');

  records = [earlier];
  const own = record();
  create = () => own.id;
  expect(await send(1)).toBe(own.id);
});

test('cancels a withdrawal on back before it is sent', async () => {
  create = vi.fn(() => '1');
  const sending = begin();
  appNavigator.back();
  expect(await sending).toBeUndefined();
  await vi.advanceTimersByTimeAsync(1000);
  expect(create).not.toHaveBeenCalled();
});

const [own, older] = [record(), record()];
const before = { ...record(), createTime: '2020-01-01 08:00:00' };
const future = { ...record(), createTime: '2099-01-01 08:00:00' };

test.each([
  { what: 'it was made', after: [own], spentAmount: 100, id: own.id, dialog: '' },
  { what: 'it was not made', after: [], spentAmount: 0, dialog: '提现 ¥100.00 未提交，资金未转出' },
  {
    what: 'another phone made an equal one',
    after: [before],
    spentAmount: 100,
    dialog: '暂时无法确认提现 ¥100.00',
  },
  { what: 'the clock is behind', after: [future], spentAmount: 100, dialog: '暂时无法确认提现 ¥100.00' },
  { what: 'an older one is equal', after: [older], spentAmount: 0, dialog: '暂时无法确认提现 ¥100.00' },
  { what: 'its record is missing', after: [], spentAmount: 100, dialog: '暂时无法确认提现 ¥100.00' },
])("uses the wallet's balance if records were unavailable: $what", async (one) => {
  records = null;
  create = () => {
    records = one.after;
    spent = one.spentAmount;
    // Income must not affect the result.
    earned += 500;
    return null;
  };
  expect(await send()).toBe(one.id);
  expect(shown()).toContain(one.dialog);
});

test('asks before another withdrawal while the outcome is unknown', async () => {
  records = null;
  create = vi.fn(() => null);
  expect(await send()).toBeUndefined();
  expect(shown()).toContain('暂时无法确认提现 ¥100.00 是否成功');
  expect(shown()).not.toContain('系统繁忙');
  expect(await sendAfterDialog(false)).toBeUndefined();
  expect(create).toHaveBeenCalledTimes(1);
  create = () => '1';
  expect(await sendAfterDialog(true)).toBe('1');
});

test('resolves withdrawals separately for each owner who logs in', async () => {
  create = () => null;
  const owner = `owner ${count}`;
  const sending = begin();
  await vi.advanceTimersByTimeAsync(5000);
  await signIn('another owner');
  expect(await sending).toBeUndefined();
  expect(pendingWithdrawal()).toBeUndefined();
  const other = record();
  create = () => other.id;
  expect(await send()).toBe(other.id);

  await signIn(owner);
  const own = record();
  const settling = resolvePendingWithdrawal();
  // Checking after a restart takes as long as after sending.
  await vi.advanceTimersByTimeAsync(80_000);
  records?.unshift(own);
  await vi.advanceTimersByTimeAsync(10_000);
  expect((await settling)?.id).toBe(own.id);
});

test('does not mistake an earlier, equal withdrawal for the new one', async () => {
  const first = record();
  create = () => first.id;
  expect(await send()).toBe(first.id);
  create = () => {
    records?.unshift(first);
    return null;
  };
  expect(await send()).toBeUndefined();
});

test('sends no second withdrawal while one is in progress', async () => {
  create = vi.fn(() => '1');
  expect(await Promise.all([send(), begin()])).toEqual(['1', undefined]);
  expect(create).toHaveBeenCalledTimes(1);
});
