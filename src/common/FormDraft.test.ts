import { beforeEach, expect, it } from 'vitest';
import { FormDraft } from './FormDraft.ts';
import { model, text } from './models/model.ts';
import { openPreferences } from './preferences.ts';
import { noResponseCode } from './request/request.ts';
import { removeDrafts } from './session/draft.ts';
import { saveToken } from './session/loginState.ts';

const Entered = model('Entered', { name: text });
const open = () => new FormDraft('goods', Entered);
const errorResponse = { ok: false, code: '1', data: null, message: '' } as const;

beforeEach(openPreferences);

it.each([
  ['all again when it is refused', errorResponse, '尿素'],
  [
    'all again when it hasn’t arrived',
    { ...errorResponse, code: noResponseCode, data: 'notApplied' },
    '尿素',
  ],
  ['nothing when it may have arrived', { ...errorResponse, code: noResponseCode }, undefined],
  ['all again when it wasn’t sent', null, '尿素'],
])('keeps nothing while it is sent, and %s', async (_, response, stored) => {
  const draft = open();
  await draft.save({ name: '机油' });
  await draft.whileSending(async () => {
    // While the form is being submitted, the user goes back and continues to type.
    await draft.save({ name: '尿素' });
    expect(open().read()).toBeNull();
    return response;
  });
  expect(open().read()?.name).toBe(stored);

  // The result of a second attempt doesn't tell whether the first one succeeded.
  await draft.whileSending(async () => errorResponse);
  expect(open().read()?.name).toBe(stored);
});

it('keeps nothing when the login ends before anybody knows whether it has arrived', async () => {
  const draft = open();
  await draft.save({ name: '机油' });
  await draft.whileSending(async () => {
    await saveToken('another');
    return null;
  });
  expect(open().read()).toBeNull();
});

it('is gone when its user gives it up or signs out, whatever comes late', async () => {
  const draft = open();
  await draft.save({ name: '机油' });
  await removeDrafts();
  expect(open().read()).toBeNull();
  await draft.discard();
  await draft.save({ name: '机油' });
  expect(open().read()).toBeNull();

  // An earlier form learns only now that its product was saved. The newer draft must stay.
  await open().save({ name: '尿素' });
  await draft.discard();
  expect(open().read()?.name).toBe('尿素');
});
