import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { saveToken } from '#common/session/loginState.ts';
import { setInBackground } from '#kv_component_library/state/appState.ts';
import { StorageError } from '#native/StorageError.ts';
import { storeFile } from './storeFile.ts';

vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
let attempts = 0;
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  sendHttp() {
    attempts++;
    return Promise.reject(new StorageError('没有存储权限'));
  },
}));

test("tells why the phone couldn't send a file", async () => {
  await openPreferences();
  await saveToken('token');
  // The user has just returned from the phone's file chooser.
  setInBackground(false);
  const upload = storeFile(new File(['1'], '对账单.pdf'), { signal: new AbortController().signal });
  await expect(upload).rejects.toThrow('没有存储权限');
  expect(attempts).toBe(1);
});
