import { expect, it, vi } from 'vitest';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { mayReload } from './mayReload.ts';

vi.mock('#native/network.ts', () => ({ canReload: () => true }));

it('a form is lost to a new version only when its user agrees, or has no choice', async () => {
  void appNavigator.show({ name: 'form', view: null });
  const form = appNavigator.top;
  if (form) form.leaveQuestion = '确定退出吗？';
  // What lies on the form asks nothing.
  void appNavigator.show({ name: 'sheet', view: null });

  for (const isSure of [true, false, undefined]) {
    const answer = mayReload();
    expect(appNavigator.stack).toHaveLength(3);
    appNavigator.top?.close(isSure);
    expect(await answer).toBe(isSure === true);
  }
  expect(await mayReload({ isForced: true })).toBe(true);
  form?.close();
  expect(await mayReload()).toBe(true);
});
