import type { PageCode } from '#kv_component_library/navigation/Pages.ts';
import type { SetPayPwdArguments } from './openSetPayPwd.ts';
import type { LoginPwdSetType } from './SetLoginPwdController.ts';

export const routes = {
  '/forget_password': (): PageCode<{ phone: string }> => import('./ForgetPasswordPage.tsx'),
  '/set_password': (): PageCode => import('./SetPasswordPage.tsx'),
  '/set_login_pwd_choice_view': (): PageCode => import('./SetLoginPwdChoiceView.tsx'),
  '/set_login_pwd_view': (): PageCode<{ isSet?: boolean; setType?: LoginPwdSetType }> =>
    import('./SetLoginPwdView.tsx'),
  '/set_pay_pwd': (): PageCode<SetPayPwdArguments, boolean> => import('./SetPayPwdPage.tsx'),
  '/auth_pay_pwd_view': (): PageCode<{ upView?: string }, boolean> => import('./AuthPayPwdView.tsx'),
  '/check_phone_view': (): PageCode<{ phoneNumber?: string }, boolean> => import('./CheckPhoneView.tsx'),
  '/change_user_phone_view': (): PageCode => import('./ChangeUserPhoneView.tsx'),
};
