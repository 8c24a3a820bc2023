import { autorun } from 'mobx';
import { beforeEach, expect, it } from 'vitest';
import { model, number, required } from './models/model.ts';
import { modelPreference, openPreferences, removeLoginPreferences, textPreference } from './preferences.ts';

const Site = model('Site', { lat: required(number) });

beforeEach(openPreferences);

it('updates views when a stored record changes or the login ends', async () => {
  const site = modelPreference('site', 'login', Site);
  const seen: unknown[] = [];
  autorun(() => seen.push(site.read()?.lat));
  await site.save({ lat: 34.2 });
  await removeLoginPreferences([]);
  expect(seen).toEqual([undefined, 34.2, undefined]);
});

it('removes all login preferences at once, and keeps those of the phone', async () => {
  const [name, token] = [textPreference('name', 'login'), textPreference('token', 'login')];
  const consent = textPreference('consent', 'phone');
  await Promise.all([name.save('a'), token.save('b'), consent.save('c')]);
  const seen = new Set<string>();
  autorun(() => seen.add(name.read() + token.read()));
  await removeLoginPreferences(['token']);
  expect([...seen]).toEqual(['ab', '']);
  expect([name.read(), token.read(), consent.read()]).toEqual(['', '', 'c']);
});

it.each(['{"lat":"north"}', '{"lat"', 'null'])('ignores the invalid record %s', async (text) => {
  await textPreference('site', 'login').save(text);
  expect(modelPreference('site', 'login', Site).read()).toBeNull();
});
