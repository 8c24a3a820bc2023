import { beforeEach, expect, it } from 'vitest';
import { FormDraft } from './FormDraft.ts';
import { model, text } from './models/model.ts';
import { openPreferences } from './preferences.ts';
import { lostCode } from './request/request.ts';
import { removeDrafts } from './session/draft.ts';

const Entered = model('Entered', { name: text });
const open = () => new FormDraft('goods', Entered);

beforeEach(openPreferences);

it.each([
  ['all again when no answer comes', null, '机油'],
  ['all again when it is refused', '1', '机油'],
  ['nothing when it may have arrived', lostCode, undefined],
])('keeps nothing while it is sent, and %s', async (_, code, kept) => {
  const draft = open();
  await draft.save({ name: '机油' });
  await draft.whileSending(async () => {
    expect(open().read()).toBeNull();
    return code === null ? null : { ok: false, code, data: null, message: '' };
  });
  expect(open().read()?.name).toBe(kept);
});

it('is gone when its user gives it up or signs out, whatever comes late', async () => {
  const draft = open();
  await draft.save({ name: '机油' });
  await removeDrafts();
  expect(open().read()).toBeNull();
  await draft.end();
  await draft.save({ name: '机油' });
  expect(open().read()).toBeNull();
});
