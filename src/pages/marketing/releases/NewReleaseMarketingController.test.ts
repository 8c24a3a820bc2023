import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { NewReleaseMarketingController } from './NewReleaseMarketingController.ts';

const { publishMarketingRelease, countDownPromotionPeriod, showReleaseSuccessDialog } = vi.hoisted(() => ({
  publishMarketingRelease: vi.fn(),
  countDownPromotionPeriod: vi.fn(async ({ days }: { days: number }) => ({ ok: true, data: days * 86_400 })),
  showReleaseSuccessDialog: vi.fn(async () => false),
}));
vi.mock('../showPromotionPeriodPicker.tsx', () => ({
  showPromotionPeriodPicker: async () => ({ days: 30 }),
}));
vi.mock('./showReleaseSuccessDialog.tsx', () => ({ showReleaseSuccessDialog }));
vi.mock('./api.ts', () => ({
  changeReleases: (publish: () => Promise<void>) => publish(),
  countDownPromotionPeriod,
  fetchSitePromoteConfigs: async () => null,
  fetchVicinityRouteTrucks: async () => null,
  publishMarketingRelease,
}));

async function openForm() {
  await openPreferences();
  void appNavigator.show({ name: 'form', view: null, controllers: [NewReleaseMarketingController] });
  const form = appNavigator.findController(NewReleaseMarketingController) as NewReleaseMarketingController;
  form.enter('加油送水');
  return form;
}

test('keeps a period that was selected while the advertisement was being published', async () => {
  const form = await openForm();
  await form.countdown.load({ days: 7 });
  publishMarketingRelease.mockImplementation(async () => {
    // The user doesn't wait.
    await form.countdown.load({ days: 30 });
    return { ok: true, code: '0', data: null, message: '' };
  });
  await form.publish();
  expect([form.route.isDisposed, form.period?.choice]).toEqual([false, { days: 30 }]);
});

test('keeps a selected period whose length is still loading', async () => {
  const form = await openForm();
  await form.countdown.load({ days: 7 });
  let choosing: Promise<void> | undefined;
  publishMarketingRelease.mockImplementation(async () => {
    countDownPromotionPeriod.mockImplementationOnce(async () => {
      await new Promise((resolve) => setTimeout(resolve));
      return { ok: true, data: 30 * 86_400 };
    });
    choosing = form.choosePeriod();
    return { ok: true, code: '0', data: null, message: '' };
  });
  // The dialog covers the form until the length has loaded.
  showReleaseSuccessDialog.mockImplementationOnce(async () => {
    void appNavigator.show({ name: 'success', view: null });
    await choosing;
    return false;
  });
  await form.publish();
  expect([form.route.isDisposed, form.period?.choice]).toEqual([false, { days: 30 }]);
});

test("doesn't accept a period that is over", async () => {
  const form = await openForm();
  // The service returns a negative number of seconds.
  await form.countdown.load({ days: -1 });
  expect(form.fault).toBe('请选择营销期限');
});
