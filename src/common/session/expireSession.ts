import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import { readToken } from './loginState.ts';
import { logoutToLogin } from './logoutToLogin.ts';

export const loginExpiredText = '登录状态已过期,请重新登录!';

/** Tokens whose user has been told, and will be logged out in a moment. */
const expiring = new Set<string>();

/**
 * Called when a service has rejected the token of a request. Tells the user and logs out, but only once:
 * usually several requests are rejected together, and a response may arrive after the next login.
 */
export function expireSession(reason: string, token: string): void {
  if (expiring.has(token) || !token || token !== readToken()) return;
  expiring.add(token);
  showResultToast(reason, 'cross');
  setTimeout(async () => {
    try {
      // The user may have logged out meanwhile, and even in again.
      if (token === readToken()) await logoutToLogin({ isExpired: true });
    } finally {
      expiring.delete(token);
    }
  }, 2500);
}
