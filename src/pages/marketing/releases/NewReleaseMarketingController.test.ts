import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { NewReleaseMarketingController } from './NewReleaseMarketingController.ts';

const { publishMarketingRelease } = vi.hoisted(() => ({ publishMarketingRelease: vi.fn() }));
vi.mock('./showReleaseSuccessDialog.tsx', () => ({ showReleaseSuccessDialog: async () => false }));
vi.mock('./api.ts', () => ({
  changeReleases: (publish: () => Promise<void>) => publish(),
  countDownPromotionPeriod: async ({ days }: { days: number }) => ({ ok: true, data: days * 86_400 }),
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

test("doesn't accept a period that is over", async () => {
  const form = await openForm();
  // The service returns a negative number of seconds.
  await form.countdown.load({ days: -1 });
  expect(form.fault).toBe('请选择营销期限');
});
