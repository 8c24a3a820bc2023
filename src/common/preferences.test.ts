import { autorun } from 'mobx';
import { beforeEach, expect, it } from 'vitest';
import { model, number, required } from './models/model.ts';
import { modelPreference, openPreferences, removePreferences, textPreference } from './preferences.ts';

const Site = model('Site', { lat: required(number) });

beforeEach(openPreferences);

it('lets views follow a stored record until it is removed with the login', async () => {
  const site = modelPreference('site', Site);
  const seen: unknown[] = [];
  autorun(() => seen.push(site.read()?.lat));
  await site.save({ lat: 34.2 });
  await removePreferences(['site']);
  expect(seen).toEqual([undefined, 34.2, undefined]);
});

it.each(['{"lat":"34.2"}', '{"lat"', 'null'])('starts anew from a record that reads %s', async (text) => {
  await textPreference('site').save(text);
  expect(modelPreference('site', Site).read()).toBeNull();
});
