import { expect, it } from 'vitest';
import { Lifetime } from '#kv_component_library/navigation/Lifetime.ts';
import type { FetchResult } from './BaseQuery.ts';
import { failures } from './failures.ts';
import { Query } from './Query.ts';

const done = () => new Promise((resolve) => setTimeout(resolve));

it('shows the answer to the newest question, whatever arrives last', async () => {
  const answers: ((told: FetchResult<string>) => void)[] = [];
  const price = new Query(
    'untagged',
    (_goods: string) => new Promise<FetchResult<string>>((r) => answers.push(r)),
  );
  const older = price.load('diesel');
  const newer = price.load('gas');
  answers[1]?.({ ok: true, data: 'gas 5' });
  answers[0]?.({ ok: true, data: 'diesel 7' });
  expect([await older, await newer, price.data]).toEqual([false, true, 'gas 5']);

  void price.load('diesel');
  price.reset();
  answers[2]?.({ ok: true, data: 'diesel 7' });
  await done();
  expect(price.data).toBeUndefined();
});

it('tells a refusal once, though two have waited for it and the answers change places on their way', async () => {
  const answers: ((told: FetchResult<string>) => void)[] = [];
  const fees = new Query('untagged', () => new Promise<FetchResult<string>>((r) => answers.push(r)));
  const told: string[] = [];
  const ask = async () => {
    await fees.load();
    fees.showError('查询失败', (reason) => told.push(reason));
  };
  const asked = [ask(), ask()];
  answers[1]?.({ ok: false, message: '系统维护中' });
  await asked[1];
  answers[0]?.({ ok: false, message: '系统维护中' });
  await asked[0];
  expect(told).toEqual(['系统维护中']);
});

it('asks again for what has failed, until its page is closed', async () => {
  const page = new Lifetime();
  let answer: FetchResult<string> = null;
  const asked: string[] = [];
  const ask = async (id: string) => {
    asked.push(id);
    return answer;
  };
  const site = page.run(() => new Query('untagged', ask));
  await site.load('7');
  expect(site.state).toBe('failed');
  answer = { ok: true, data: 'site 7' };
  failures.retry();
  await done();
  expect([site.data, site.state]).toEqual(['site 7', 'idle']);

  answer = null;
  await site.load('8');
  page.dispose();
  failures.retry();
  expect(asked).toEqual(['7', '7', '8']);
});

it('renews what it shows when the answer about something else got lost, but not while that is on its way', async () => {
  const page = new Lifetime();
  let answer: FetchResult<string> = { ok: true, data: 'diesel' };
  const asked: string[] = [];
  const ask = async (goods: string) => {
    asked.push(goods);
    return answer;
  };
  const price = page.run(() => new Query('untagged', ask));
  const renew = () => {
    price.markStale('changed');
    price.refetchIfStale();
  };
  await price.load('diesel');
  answer = null;
  await price.load('gas');
  renew();
  await done();
  void price.load('gas');
  renew();
  expect(asked).toEqual(['diesel', 'gas', 'diesel', 'gas', 'gas']);
});

it('asks again for what has grown old, but not for what nobody wants to know', async () => {
  const page = new Lifetime();
  const asked: string[] = [];
  const ask = async (id: string) => {
    asked.push(id);
    return { ok: true, data: id } as const;
  };
  const [shown, forgotten] = page.run(() => Array.from({ length: 3 }, () => new Query('untagged', ask)));
  await shown?.load('6');
  await shown?.load('7');
  await forgotten?.load('8');
  forgotten?.reset();
  for (const question of page.queries) {
    question.markStale('changed');
    question.refetchIfStale();
    // The answer is on its way.
    question.refetchIfStale();
  }
  expect(asked).toEqual(['6', '7', '8', '7']);
  expect(shown?.data).toBe('7');
});

it('asks a service that has refused only when the user wants it, not when the network is back', async () => {
  let asked = 0;
  const refuse = async (): Promise<FetchResult<string>> => {
    asked++;
    return { ok: false, message: '站点不存在' };
  };
  const site = new Query('untagged', refuse);
  await site.load();
  failures.retryNetworkErrors();
  expect(asked).toBe(1);
  failures.retry();
  expect(asked).toBe(2);
});
