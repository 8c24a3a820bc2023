import { beforeEach, expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { type HttpCall, HttpError } from '#native/http.ts';
import type { Withdrawal } from './api.ts';
import { sendWithdrawal, unsettledWithdrawal } from './sendWithdrawal.ts';

/** What the service has recorded, newest first. */
let records: { id: string; type: string; tradeAmount: unknown; accNum: string }[] = [];
/** What it does with a withdrawal; answers its record's id, or null when the answer gets lost. */
let create: () => string | null;

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp: async ({ url, body }: HttpCall) => ({ status: 200, text: JSON.stringify(answer(url, body)) }),
}));

function answer(url: string, body: unknown) {
  if (url.endsWith('/trade-record')) return { code: '0', data: { list: records } };
  if (url.endsWith('/detail')) {
    return { code: '0', data: records.find(({ id }) => id === JSON.parse(String(body)).id) };
  }
  const id = create();
  if (!id) throw new HttpError('receiveTimeout');
  return { code: '0', data: { digitalAccountDetailId: id, type: 'DIGITAL' } };
}

let count = 0;
const record = (tradeAmount: unknown = 100, accNum = '6222000000001234567') => ({
  id: String(++count),
  type: 'DIGITAL',
  tradeAmount,
  accNum,
});

const withdrawal: Withdrawal = {
  amount: 100,
  fee: { total: 0.6, payable: 0.6, arrival: 100 },
  terms: { withdrawCommissionEnable: true, withdrawCommissionRate: 6, withdrawFreeAmount: 0 },
  card: { id: '1', accNum: '6222000000001234567', bankName: '', cardType: '' },
  wallet: { accountType: 'MEMBER', balance: 1000, withdrawableBalance: 1000, multiChannelFlag: false },
};

async function send(): Promise<string | undefined> {
  const sending = sendWithdrawal(withdrawal);
  await vi.advanceTimersByTimeAsync(30_000);
  return (await sending)?.id;
}

const earlier = record();

beforeEach(async () => {
  vi.useFakeTimers();
  await openPreferences();
  records = [earlier];
});

test.each([
  { what: 'its own', found: record(), isOwn: true },
  { what: 'its own with the fee', found: record(100.6), isOwn: true },
  { what: 'one that can be its own', found: record('?'), isOwn: true },
  { what: 'one to another card', found: record(100, '6217000000007654321'), isOwn: false },
  { what: 'one of another amount', found: record(101), isOwn: false },
])('after a lost answer the records show $what', async ({ found, isOwn }) => {
  create = () => {
    records.unshift(found);
    return null;
  };
  expect(await send()).toBe(isOwn ? found.id : undefined);
  expect(unsettledWithdrawal()).toBeNull();
});

test('what was made long after its answer got lost is not made again', async () => {
  create = vi.fn(() => null);
  expect(await send()).toBeUndefined();
  const late = record();
  records.unshift(late);
  expect(await send()).toBe(late.id);
  expect(create).toHaveBeenCalledTimes(1);
  await send();
  expect(create).toHaveBeenCalledTimes(2);
});

test('of two alike the second is not taken for the first, whose record is late', async () => {
  const first = record();
  create = () => first.id;
  expect(await send()).toBe(first.id);
  create = () => {
    records.unshift(first);
    return null;
  };
  expect(await send()).toBeUndefined();
});

test('while one is on its way no other is sent', async () => {
  create = vi.fn(() => '1');
  expect(await Promise.all([send(), sendWithdrawal(withdrawal)])).toEqual(['1', undefined]);
  expect(create).toHaveBeenCalledTimes(1);
});
