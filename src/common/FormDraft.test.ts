import { beforeEach, expect, it } from 'vitest';
import { FormDraft } from './FormDraft.ts';
import { model, text } from './models/model.ts';
import { openPreferences } from './preferences.ts';
import { removeDrafts } from './session/draft.ts';

const Entered = model('Entered', { name: text });
const open = () => new FormDraft('goods', Entered);

beforeEach(openPreferences);

it('is gone when its user gives it up or signs out, whatever comes late', async () => {
  const draft = open();
  await draft.save({ name: '机油' });
  await removeDrafts();
  expect(open().read()).toBeNull();
  await draft.end();
  await draft.save({ name: '机油' });
  expect(open().read()).toBeNull();

  // An earlier form hears late that its goods are stored.
  await open().save({ name: '尿素' });
  await draft.end();
  expect(open().read()?.name).toBe('尿素');
});
