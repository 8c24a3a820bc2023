import { autorun } from 'mobx';
import { beforeEach, expect, it } from 'vitest';
import { model, number, required } from './models/model.ts';
import { modelPreference, openPreferences, removeLoginPreferences, textPreference } from './preferences.ts';

const Site = model('Site', { lat: required(number) });

beforeEach(openPreferences);

it('lets views follow a stored record until it is removed with the login', async () => {
  const site = modelPreference('site', 'login', Site);
  const seen: unknown[] = [];
  autorun(() => seen.push(site.read()?.lat));
  await site.save({ lat: 34.2 });
  await removeLoginPreferences([]);
  expect(seen).toEqual([undefined, 34.2, undefined]);
});

it('removes what the login has stored, also at once, as a whole, and leaves the phone what is its own', async () => {
  const [name, token] = [textPreference('name', 'login'), textPreference('token', 'login')];
  const consent = textPreference('consent', 'phone');
  await Promise.all([name.save('a'), token.save('b'), consent.save('c')]);
  const seen = new Set<string>();
  autorun(() => seen.add(name.read() + token.read()));
  await removeLoginPreferences(['token']);
  expect([...seen]).toEqual(['ab', '']);
  expect([name.read(), token.read(), consent.read()]).toEqual(['', '', 'c']);
});

it.each(['{"lat":"north"}', '{"lat"', 'null'])('starts anew from a record that reads %s', async (text) => {
  await textPreference('site', 'login').save(text);
  expect(modelPreference('site', 'login', Site).read()).toBeNull();
});
