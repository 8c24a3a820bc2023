import { autorun } from 'mobx';
import { beforeEach, expect, it, vi } from 'vitest';
import { model, number, required } from './models/model.ts';
import { modelPreference, openPreferences, removePreferences } from './preferences.ts';

const values = new Map<string, string>();
const site = modelPreference('site', model('Site', { lat: required(number) }));

beforeEach(async () => {
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => values.set(key, value),
    removeItem: (key: string) => values.delete(key),
  });
  await openPreferences();
});

it('lets views follow a stored record until it is removed with the login', async () => {
  const seen: unknown[] = [];
  autorun(() => seen.push(site.read()?.lat));
  await site.save({ lat: 34.2 });
  await removePreferences(['site']);
  expect(seen).toEqual([undefined, 34.2, undefined]);
});

it.each(['{"lat":"34.2"}', '{"lat"', 'null'])('starts anew from a record that reads %s', (text) => {
  values.set('site', text);
  expect(site.read()).toBeNull();
});
