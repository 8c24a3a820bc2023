import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { LoginType } from './LoginCodePwdController.ts';
import LoginCodePwdPage from './LoginCodePwdPage.tsx';

export const routes = {
  // A start leads here as a rule: the page comes with the app's first script.
  '/login_code_pwd': async (): LazyPage<{ showBack?: boolean; loginType?: LoginType }> => ({
    default: LoginCodePwdPage,
  }),
};
