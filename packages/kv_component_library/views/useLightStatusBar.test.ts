import { expect, test, vi } from 'vitest';
import { appNavigator, type Page } from '#kv_component_library/navigation/Navigator.ts';
import { keepStatusBarLight } from './useLightStatusBar.ts';

const phone = vi.hoisted(() => ({ signs: 'dark' }));
vi.mock('#native/screen.ts', () => ({
  setStatusBarSigns: async (signs: string) => {
    phone.signs = signs;
  },
}));

test('the signs follow the page in sight, also on the way back', async () => {
  const view: Page = () => null;
  appNavigator.register(
    ['/home', '/map', '/list'].map((name) => ({ name, page: async () => ({ default: view }) })),
  );
  const open = async (name: string) => {
    void appNavigator.push(name);
    await vi.waitFor(() => expect(appNavigator.currentPage?.name).toBe(name));
    return appNavigator.currentPage;
  };
  const signs: string[] = [];
  const look = () => signs.push(phone.signs);

  await open('/home');
  const map = await open('/map');
  if (map) map.add(keepStatusBarLight(map));
  look();
  void appNavigator.show({ name: 'a dialog lets the page show', view: null });
  look();
  appNavigator.pop();
  await open('/list');
  look();
  appNavigator.pop();
  look();
  appNavigator.pop();
  look();
  expect(signs).toEqual(['light', 'light', 'dark', 'light', 'dark']);
});
