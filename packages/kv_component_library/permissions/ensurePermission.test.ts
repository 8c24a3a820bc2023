import { expect, it, vi } from 'vitest';
import { overlays } from '#kv_component_library/overlays/overlays.tsx';
import type { PermissionStatus } from '#native/permissions.ts';
import { ensurePermission, requestExactPosition } from './ensurePermission.ts';

let before: PermissionStatus;
let after: PermissionStatus;
let bannersDuringRequest: number | undefined;

vi.mock('#native/permissions.ts', () => ({
  readPermission: async () => before,
  requestPermission: async () => {
    bannersDuringRequest = overlays.entries.length;
    return after;
  },
}));

it.each<[PermissionStatus, PermissionStatus | null, boolean]>([
  ['granted', null, true],
  ['limited', null, true],
  ['permanentlyDenied', null, false],
  ['denied', 'granted', true],
  ['denied', 'limited', true],
  ['denied', 'denied', false],
  ['denied', 'permanentlyDenied', false],
])('with permission %s and the answer %s, returns %s', async (status, choice, allowed) => {
  before = status;
  after = choice ?? 'granted';
  bannersDuringRequest = undefined;
  expect(await ensurePermission('album', '说明', '相册权限说明')).toBe(allowed);
  expect(bannersDuringRequest).toBe(choice ? 1 : undefined);
  expect(overlays.entries).toHaveLength(0);
});

it('explains and requests the exact position only after an approximate one', async () => {
  for (const [status, banners] of [
    ['limited', 1],
    ['granted', undefined],
  ] as const) {
    before = status;
    bannersDuringRequest = undefined;
    await requestExactPosition();
    expect(bannersDuringRequest).toBe(banners);
  }
});
