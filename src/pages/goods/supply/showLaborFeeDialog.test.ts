import type { ReactElement } from 'react';
import { expect, test, vi } from 'vitest';
import { noResponseCode } from '#common/request/request.ts';
import { showLaborFeeDialog } from './showLaborFeeDialog.tsx';

type Form = ReactElement<{ onSubmit: (fee: number) => Promise<boolean> }>;
let form: Form | undefined;
vi.mock('#kv_component_library/dialogs/dialogs.tsx', () => ({
  showBottomSheetDialog: async (_: unknown, shown: Form) => {
    form = shown;
  },
}));
const { changeLaborFee } = vi.hoisted(() => ({ changeLaborFee: vi.fn() }));
vi.mock('./api.ts', () => ({ changeLaborFee }));

test.each([
  ['is still being saved', new Promise(() => {})],
  ['was saved after the dialog had opened', { ok: true, message: '' }],
  ['has an unknown outcome', { ok: false, code: noResponseCode, data: 'unknown', message: '' }],
])('accepts the displayed fee again if a newer one %s', async (recordId, response) => {
  await showLaborFeeDialog({} as never, { recordId, productName: '机油', categoryName: '', laborFee: 1.5 });
  changeLaborFee.mockImplementation(async () => response);
  void form?.props.onSubmit(11.5);
  await new Promise((resolve) => setTimeout(resolve));
  void form?.props.onSubmit(1.5);
  expect(changeLaborFee).toHaveBeenLastCalledWith(recordId, 1.5);
});
