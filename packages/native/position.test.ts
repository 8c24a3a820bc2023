import { expect, it, vi } from 'vitest';

vi.mock('@capacitor/geolocation', () => ({
  Geolocation: { getCurrentPosition: () => new Promise(() => {}) },
}));

it("returns null when the phone doesn't report its position in time", async () => {
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'ios' });
  vi.useFakeTimers();
  const { locate } = await import('./position.ts');
  const position = locate(async () => {});
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(15_000);
  expect(await position).toBeNull();
});
