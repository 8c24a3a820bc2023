import type { RouteRow } from '#kv_component_library/navigation/Navigator.ts';

export const routes: RouteRow[] = [
  { name: '/forget_password', page: () => import('./ForgetPasswordPage.tsx') },
  { name: '/set_password', page: () => import('./SetPasswordPage.tsx') },
  { name: '/set_login_pwd_choice_view', page: () => import('./SetLoginPwdChoiceView.tsx') },
  { name: '/set_login_pwd_view', page: () => import('./SetLoginPwdView.tsx') },
  { name: '/set_pay_pwd', page: () => import('./SetPayPwdPage.tsx') },
  { name: '/auth_pay_pwd_view', page: () => import('./AuthPayPwdView.tsx') },
  { name: '/check_phone_view', page: () => import('./CheckPhoneView.tsx') },
  { name: '/change_user_phone_view', page: () => import('./ChangeUserPhoneView.tsx') },
];
