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
  ['the input after an error', errorResponse, '尿素'],
  [
    "the input if the request hasn't arrived",
    { ...errorResponse, code: noResponseCode, data: 'notApplied' },
    '尿素',
  ],
  ['nothing if the request may have arrived', { ...errorResponse, code: noResponseCode }, undefined],
  ['the input if nothing was sent', null, '尿素'],
])('removes a draft while sending, and restores %s', async (_, response, stored) => {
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

it("doesn't restore a draft if the login ends before the outcome", async () => {
  const draft = open();
  await draft.save({ name: '机油' });
  await draft.whileSending(async () => {
    await saveToken('another');
    return null;
  });
  expect(open().read()).toBeNull();
});

it('deletes a draft when the user discards it or logs out', async () => {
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
