import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { LoginType } from './LoginCodePwdController.ts';
import LoginCodePwdPage from './LoginCodePwdPage.tsx';

export const routes = {
  // Part of the app's first script, because the app usually starts with this page.
  '/login_code_pwd': async (): LazyPage<{ showBack?: boolean; loginType?: LoginType }> => ({
    default: LoginCodePwdPage,
  }),
};
