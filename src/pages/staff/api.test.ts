import { expect, test, vi } from 'vitest';
import { openPreferences } from '#common/preferences.ts';
import { LoginAccount, saveMainAccount } from '#common/session/accounts.ts';
import { saveToken } from '#common/session/loginState.ts';
import type { RawRequest } from '#native/http.ts';
import { updateStaff } from './api.ts';
import { StaffMember } from './models.ts';

/** A member who was added a second time with her new number. */
const list = [
  { accountId: '1', bizAccountId: '1', accountName: '13800000002', memberName: '李晓梅' },
  { accountId: '2', bizAccountId: '2', accountName: '13900000001', memberName: '李晓梅' },
];
vi.mock('#native/network.ts', () => ({ checkConnectivity: async () => 'wifi' }));
vi.mock('#native/http.ts', async (original) => ({
  ...(await original<object>()),
  async sendHttp({ url, body }: RawRequest) {
    const rest = { statusText: '', headers: {} };
    if (!url.endsWith('/getList')) return { ...rest, status: 500, text: '' };
    const isFirstPage = JSON.parse(String(body)).pageNum === 1;
    const data = { list: isFirstPage ? list : [] };
    return { ...rest, status: 200, text: JSON.stringify({ code: '0', data }) };
  },
}));

test("doesn't report a failed change as saved because another account looks the same", async () => {
  await openPreferences();
  await saveToken('token');
  const ids = { bizAccountId: '9', accountId: '9', accountName: '13800000001', identity: 1 };
  await saveMainAccount(LoginAccount.read({ ...ids, baseInfo: {} }));
  const member = StaffMember.read(list[0]);
  const edited = { ...member, accountName: '13900000001' };
  expect(await updateStaff(edited, [member, edited])).toMatchObject({ ok: false });
});
