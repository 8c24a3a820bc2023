import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { expireSession } from './expireSession.ts';
import { readToken, saveToken } from './loginState.ts';
import { logoutToLogin } from './logoutToLogin.ts';

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));

test('ends only the login that has expired, not the next one', async () => {
  vi.useFakeTimers();
  appNavigator.register({ '/login_code_pwd': async () => ({ default: () => null }) });
  await openPreferences();
  await saveToken('old');
  expireSession('登录状态已过期', 'old');
  await logoutToLogin();
  const loginPage = appNavigator.top;
  await saveToken('new');
  await vi.advanceTimersByTimeAsync(2000);
  expireSession('登录状态已过期', 'new');
  await vi.advanceTimersByTimeAsync(1000);
  expect(readToken()).toBe('new');
  expect(appNavigator.top).toBe(loginPage);
  await vi.advanceTimersByTimeAsync(2000);
  expect(readToken()).toBe('');
});
