import { expect, test } from 'vitest';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading, runWithLoading, showLoading } from './LoadingOverlay.tsx';
import { overlays } from './overlays.tsx';

test('shows one loading box until the last task has finished', () => {
  const [endFirst, endSecond] = [showLoading(), showLoading()];
  expect(overlays.entries).toHaveLength(1);
  endFirst();
  endFirst();
  expect(overlays.entries).toHaveLength(1);
  endSecond();
  expect(overlays.entries).toHaveLength(0);
});

test('cancels a fetch on back, but not a change', async () => {
  void appNavigator.show({ name: 'page', view: null });
  const page = appNavigator.top as Route;
  let finish = (_: string) => {};
  const change = runWithLoading(
    () =>
      new Promise<string>((resolve) => {
        finish = resolve;
      }),
  );
  const result = fetchWithLoading(page, () => change);
  appNavigator.back();
  expect(overlays.entries).toHaveLength(0);
  expect(await result).toBeNull();
  expect(page.isOnTop).toBe(true);
  finish('done');
  expect(await change).toBe('done');
});
