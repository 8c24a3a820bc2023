import type { Opener } from '#kv_component_library/navigation/Route.ts';

/**
 * Asks for the trade password and returns true if it was correct. `upView` is the page that asks
 * ("settlementCheck", "home") and determines which page follows.
 */
export const openAuthPayPwd = (opener: Opener, upView?: string) =>
  opener.push('/auth_pay_pwd_view', { upView });
