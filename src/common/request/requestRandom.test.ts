import { expect, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { saveToken } from '#common/session/loginState.ts';
import { pass, type Random, testRandomly, wait } from '#kv_component_library/testing/testRandomly.ts';
import { HttpError, type RawRequest } from '#native/http.ts';
import { fetchAndCheck } from './fetchAndCheck.ts';
import { getRequest, postChange, putRequest } from './request.ts';

/*
 * A user adds a purchase, and changes a price several times without waiting for the results. Requests are slow
 * or get lost, and the service may process them after the app has given up. The price must be the last one that
 * was reported as saved, unless the outcome of a later change is unknown. The purchase must be added exactly once.
 */

let random: Random;

/** The data that the service has stored. */
let price = 0;
let purchases: string[] = [];
/** False while no outcome can be checked. */
let isReadable = true;

/** 'late' means that a gateway gives up, perhaps before the service has applied the change. */
const fates = ['answered', 'answered', 'failed', 'rejected', 'lost', 'late', 'late'] as const;

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  async sendHttp({ method, body }: RawRequest) {
    const respond = (status: number, data: unknown = null) => {
      return { status, statusText: '', headers: {}, text: JSON.stringify({ code: '0', data }) };
    };
    if (method === 'GET') {
      await wait(random.below(1000));
      if (!isReadable || random.below(4) === 0) throw new HttpError('connectionError');
      return respond(200, { price, purchases });
    }
    const apply = () => {
      const change = JSON.parse(String(body));
      random.steps.push(`  applied: ${body}`);
      if (method === 'PUT') price = change.price;
      else purchases.push(change.purchase);
    };
    const fate = random.oneOf(fates);
    random.steps.push(`  ${fate}: ${body}`);
    if (fate === 'late') setTimeout(apply, random.below(15_000));
    await wait(random.below(fate === 'late' || fate === 'lost' ? 15_000 : 3000));
    if (fate === 'lost') throw new HttpError('connectionError');
    if (fate === 'late') return respond(502);
    if (fate === 'rejected') return respond(400);
    if (fate === 'answered' || random.below(2)) apply();
    return respond(fate === 'failed' ? 500 : 200);
  },
}));

interface Stored {
  price: number;
  purchases: string[];
}
const checkStored = (isApplied: (stored: Stored) => boolean) =>
  fetchAndCheck(() => getRequest<Stored>('/stored'), isApplied);

let runs = 0;

testRandomly('reports changes correctly when requests overlap or get lost', 200, async (run) => {
  random = run;
  await openPreferences();
  await saveToken('token');
  [price, purchases] = [0, []];
  // Changes to the same path wait for each other, also in different runs.
  runs++;
  /** The results of the price changes. The first element stands for the initial price. */
  const results = ['saved'];
  let isAdded = false;

  async function changePrice(next: number): Promise<void> {
    const checkApplied = checkStored((stored) => stored.price === next);
    const body = { price: next };
    const response = await putRequest(`/${runs}/price`, body, { invalidates: null, checkApplied });
    results[next] = response?.ok ? 'saved' : String(response?.data);
    random.steps.push(`price ${next}: ${results[next]}`);
  }

  /** Retries until the purchase is reported as saved. Its form is locked while it is being sent. */
  async function addPurchase(): Promise<void> {
    const checkApplied = checkStored((stored) => stored.purchases.length > 0);
    const body = { purchase: '柴油' };
    const response = await postChange(`/${runs}/purchases`, body, { invalidates: null, checkApplied });
    isAdded = !!response?.ok;
    random.steps.push(`purchase: ${isAdded ? 'saved' : response?.data}`);
    await wait(2000);
    if (!isAdded) await addPurchase();
  }

  void addPurchase();
  for (let next = 1; next <= 4; next++) {
    isReadable = random.below(2) === 0;
    void changePrice(next);
    await pass(random.oneOf([0, 2000, 150_000]));
  }
  isReadable = true;
  await pass(1_200_000);
  const lastSaved = results.lastIndexOf('saved');
  const possible = results.flatMap((result, value) =>
    value === lastSaved || (value > lastSaved && result === 'unknown') ? [value] : [],
  );
  expect(results).toHaveLength(5);
  expect(possible).toContain(price);
  expect([isAdded, purchases]).toEqual([true, ['柴油']]);
});
