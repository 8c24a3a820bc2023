import { expect, test, vi } from 'vitest';
import { NewPassword } from './NewPassword.ts';

const { showToast } = vi.hoisted(() => ({ showToast: vi.fn() }));
vi.mock('#kv_component_library/overlays/toast.tsx', () => ({ showToast }));

test.each([
  ['Vesmo123', undefined],
  ['vesmo1234', '请输入8-18位密码，包含数字大小写字母'],
  ['Vesmo@1234', '密码只能使用字母和数字，不能包含符号或空格'],
])('says what is wrong with the password %s', (password, fault) => {
  showToast.mockClear();
  const entry = new NewPassword('login');
  entry.type('password', password);
  entry.check();
  expect(showToast.mock.calls[0]?.[0]).toBe(fault);
});
