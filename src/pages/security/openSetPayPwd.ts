import type { Opener } from '#kv_component_library/navigation/Route.ts';

export interface SetPayPwdArguments {
  /** Whether there already is a trade password, which the page then changes. */
  isSet?: boolean;
  /** The page that asks ("setting", "mine"). Determines which page follows. */
  upView?: string;
  /** The purpose, such as "withdrawal". */
  type?: string;
}

/** Opens the page that sets or changes the trade password. Returns true if the user has one afterwards. */
export const openSetPayPwd = (opener: Opener, args: SetPayPwdArguments) => opener.push('/set_pay_pwd', args);
