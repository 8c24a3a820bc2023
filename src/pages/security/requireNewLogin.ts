import { isLoggedIn } from '#common/session/loginState.ts';
import { logoutToLogin } from '#common/session/logoutToLogin.ts';

/** Password or number have changed: the user signs in anew, unless a service has sent them there already. */
export async function requireNewLogin(): Promise<void> {
  if (isLoggedIn()) await logoutToLogin();
}
