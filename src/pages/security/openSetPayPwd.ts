import type { Opener } from '#kv_component_library/navigation/Route.ts';

export interface SetPayPwdArguments {
  /** There is a trade password already: the page changes it. */
  isSet?: boolean;
  /** The page that asks: "setting", "mine"; decides where the page leads afterwards. */
  upView?: string;
  /** What for: "withdrawal". */
  type?: string;
}

/** Opens the page that sets or changes the trade password: true once the user has one. */
export const openSetPayPwd = (opener: Opener, args: SetPayPwdArguments) => opener.push('/set_pay_pwd', args);
