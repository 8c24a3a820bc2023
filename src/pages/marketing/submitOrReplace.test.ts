import { expect, test, vi } from 'vitest';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { submitOrReplace } from './submitOrReplace.ts';

test("doesn't offer to replace anything by input that the user has corrected since", async () => {
  const route = { isOnTop: true, show: vi.fn(async () => 'confirmed') };
  const submit = async (replacedId?: string) =>
    replacedId
      ? { ok: true as const, code: '0', data: null, message: '' }
      : { ok: false as const, code: 'edit', data: '7', message: '是否替换？' };
  const response = await submitOrReplace(route as unknown as Route, submit, '', () => false);
  expect(response).toMatchObject({ ok: false, message: '' });
  expect(route.show).not.toHaveBeenCalled();
});
