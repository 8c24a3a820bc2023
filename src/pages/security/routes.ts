import type { LazyPage } from '#kv_component_library/navigation/Pages.ts';
import type { SetPayPwdArguments } from './openSetPayPwd.ts';
import type { LoginPwdSetType } from './SetLoginPwdController.ts';

export const routes = {
  '/forget_password': (): LazyPage<{ phone: string }> => import('./ForgetPasswordPage.tsx'),
  '/set_password': (): LazyPage => import('./SetPasswordPage.tsx'),
  '/set_login_pwd_choice_view': (): LazyPage => import('./SetLoginPwdChoiceView.tsx'),
  '/set_login_pwd_view': (): LazyPage<{ isSet?: boolean; setType?: LoginPwdSetType }> =>
    import('./SetLoginPwdView.tsx'),
  '/set_pay_pwd': (): LazyPage<SetPayPwdArguments, boolean> => import('./SetPayPwdPage.tsx'),
  '/auth_pay_pwd_view': (): LazyPage<{ upView?: string }, boolean> => import('./AuthPayPwdView.tsx'),
  '/check_phone_view': (): LazyPage<{ phoneNumber?: string }, boolean> => import('./CheckPhoneView.tsx'),
  '/change_user_phone_view': (): LazyPage => import('./ChangeUserPhoneView.tsx'),
};
