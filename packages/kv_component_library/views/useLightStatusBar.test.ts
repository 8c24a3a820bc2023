/*
 * Opens and closes pages through the real navigator while a stub of the native call keeps the last
 * icon colour requested. `look` appends that colour to `signs`. A single comparison at the end
 * checks the whole sequence, so the steps depend on their order.
 */
import { expect, test, vi } from 'vitest';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Page, PageWithoutArguments } from '#kv_component_library/navigation/Pages.ts';
import { lightenStatusBar } from './useLightStatusBar.ts';

/**
 * Hoisted because `vi.mock` moves above the imports. Starts as 'dark' since the reaction sets
 * nothing until its condition first changes.
 */
const phone = vi.hoisted(() => ({ signs: 'dark' }));
vi.mock('#native/screen.ts', () => ({
  setStatusBarIcons: async (signs: string) => {
    phone.signs = signs;
  },
}));

test('adapts the status bar icons to the visible page', async () => {
  const view: Page = () => null;
  const load = async () => ({ default: view });
  appNavigator.register({ '/home': load, '/big_map_view': load, '/message': load });
  const open = async (name: PageWithoutArguments) => {
    void appNavigator.push(name);
    await vi.waitFor(() => expect(appNavigator.currentPage?.name).toBe(name));
    return appNavigator.currentPage;
  };
  const signs: string[] = [];
  const look = () => signs.push(phone.signs);

  await open('/home');
  const map = await open('/big_map_view');
  if (map) map.onDispose(lightenStatusBar(map));
  look();
  void appNavigator.show({ name: 'a dialog lets the page show', view: null });
  look();
  appNavigator.pop();
  await open('/message');
  look();
  void appNavigator.show({ name: 'a picture on black', view: null });
  const viewer = appNavigator.top;
  if (viewer) viewer.onDispose(lightenStatusBar(viewer));
  look();
  appNavigator.pop();
  look();
  // Closes '/message'. The map was still registered as dark underneath, so the icons turn light
  // without another `lightenStatusBar` call.
  appNavigator.pop();
  look();
  appNavigator.pop();
  look();
  expect(signs).toEqual(['light', 'light', 'dark', 'light', 'dark', 'light', 'dark']);
});
