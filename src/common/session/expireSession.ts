import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { readToken } from './loginState.ts';
import { logoutToLogin } from './logoutToLogin.ts';

export const loginExpiredText = '登录状态已过期,请重新登录!';

let expiring = false;

/**
 * A service has refused the login that a request carried: tells the user and logs out. Several requests are
 * refused at once as a rule, and some answers come when the next login stands already: one logout is enough.
 */
export function expireSession(reason: string, token: string): void {
  if (expiring || !token || token !== readToken()) return;
  expiring = true;
  showResultToast(reason, 'cross');
  setTimeout(() => {
    void logoutToLogin({ isExpired: true }).finally(() => {
      expiring = false;
    });
  }, 2500);
}
