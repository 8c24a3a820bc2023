/*
 * Links to the pages for login passwords, trade passwords and phone numbers, by pushing a route or
 * through an opening helper.
 */
import { openAuthPayPwd } from '#pages/security/openAuthPayPwd.ts';
import { openSetPayPwd } from '#pages/security/openSetPayPwd.ts';
import type { Samples } from '../groupPage.tsx';

export const title = '密码和手机号';

export const samples: Samples = {
  设置登录密码: (page) => page.push('/set_login_pwd_view'),
  修改登录密码: (page) => page.push('/set_login_pwd_choice_view'),
  // Opens the same route as the first sample, with parameters that select changing by the old
  // password.
  用原密码修改: (page) => page.push('/set_login_pwd_view', { isSet: true, setType: 'oldPwd' }),
  首次登录密码: (page) => page.push('/set_password'),
  设置交易密码: (page) => openSetPayPwd(page, {}),
  修改交易密码: (page) => openSetPayPwd(page, { isSet: true, upView: 'setting' }),
  验证交易密码: (page) => openAuthPayPwd(page),
  支付验证: (page) => openAuthPayPwd(page, 'settlementCheck'),
  验证手机号: (page) => page.push('/check_phone_view'),
  修改手机号: (page) => page.push('/change_user_phone_view'),
};
