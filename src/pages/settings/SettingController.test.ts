import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { SettingController } from './SettingController.ts';

const { opened, responses } = vi.hoisted(() => ({ opened: vi.fn(), responses: [] as unknown[] }));
vi.mock('#pages/account/api.ts', () => ({ fetchSceneInfo: async () => responses.shift() ?? null }));
vi.mock('#pages/security/openSetPayPwd.ts', () => ({ openSetPayPwd: opened }));
vi.mock('#pages/writeOff/openQrScanner.ts', () => ({}));

test("doesn't offer a first trade password if one may have been set since", async () => {
  await openPreferences();
  const settings = new SettingController({ isOnTop: true } as never);
  responses.push({ ok: true, data: { haveScenesTradePassword: 0 } });
  await settings.owner.load();
  settings.owner.markStale('changed');
  // Without a network, the newer state can't be loaded.
  await settings.openTradePassword();
  expect(opened).not.toHaveBeenCalled();
});
