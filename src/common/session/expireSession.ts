import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { readToken } from './loginState.ts';
import { logoutToLogin } from './logoutToLogin.ts';

export const loginExpiredText = '登录状态已过期,请重新登录!';

let expiring = false;

/**
 * Called when a service has rejected the token of a request. Tells the user and logs out, but only once:
 * usually several requests are rejected together, and a response may arrive after the next login.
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
