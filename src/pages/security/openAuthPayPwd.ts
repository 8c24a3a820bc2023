import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';

/**
 * Has the user prove with the trade password that the owner of the money acts: true when it was right. `upView`
 * is the page that asks ("settlementCheck", "recharge", "home"); it decides where the page leads.
 */
export const openAuthPayPwd = (upView?: string) =>
  appNavigator.push<boolean>('/auth_pay_pwd_view', { upView });
