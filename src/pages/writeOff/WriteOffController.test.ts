import { expect, test, vi } from 'vitest';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { WriteOffController } from './WriteOffController.ts';

const { confirm } = vi.hoisted(() => ({ confirm: vi.fn(async () => false) }));
vi.mock('./showWriteOffConfirmDialog.tsx', () => ({ showWriteOffConfirmDialog: confirm }));
vi.mock('#pages/orders/api.ts', () => ({
  fetchWriteOffOrder: (code: string) =>
    new Promise((resolve) => setTimeout(resolve, 800, { ok: true, data: { id: code } })),
}));

test('shows only the order of the last code', async () => {
  vi.useFakeTimers();
  void appNavigator.show({ name: 'writeOff', view: null, controllers: [WriteOffController] });
  const page = appNavigator.top?.controller(WriteOffController);
  // The keyboard stays open while the first order loads. The user corrects a digit and submits the code again.
  void page?.lookupWriteOffOrder('88000001');
  await vi.advanceTimersByTimeAsync(500);
  void page?.lookupWriteOffOrder('88000011');
  await vi.advanceTimersByTimeAsync(1000);
  expect(confirm.mock.calls).toEqual([[page?.route, { id: '88000011' }]]);
});

test('shows no order for a code that the user is correcting', async () => {
  vi.useFakeTimers();
  confirm.mockClear();
  void appNavigator.show({ name: 'writeOff', view: null, controllers: [WriteOffController] });
  const page = appNavigator.top?.controller(WriteOffController);
  page?.setCode('88000001');
  void page?.lookupWriteOffOrder('88000001');
  await vi.advanceTimersByTimeAsync(500);
  page?.setCode('8800000');
  await vi.advanceTimersByTimeAsync(1000);
  expect(confirm).not.toHaveBeenCalled();
  page?.setCode('88000001');
  void page?.lookupWriteOffOrder('88000001');
  page?.setCode('880000011');
  page?.setCode('88000001');
  await vi.advanceTimersByTimeAsync(1000);
  expect(confirm).toHaveBeenCalled();
});
