import type { Opener } from '#kv_component_library/navigation/Route.ts';

/**
 * Has the user prove with the trade password that the owner of the money acts: true when it was right. `upView`
 * is the page that asks ("settlementCheck", "home"); it decides where the page leads.
 */
export const openAuthPayPwd = (opener: Opener, upView?: string) =>
  opener.push('/auth_pay_pwd_view', { upView });
