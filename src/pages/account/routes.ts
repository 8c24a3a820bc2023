import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';
import LoginCodePwdPage from './LoginCodePwdPage.tsx';

export const routes: RouteRow[] = [
  // A start leads here as a rule: the page comes with the app's first script.
  { name: '/login_code_pwd', page: async () => ({ default: LoginCodePwdPage }) },
];
