import { isLoggedIn } from '#common/session/loginState.ts';
import { logoutToLogin } from '#common/session/logoutToLogin.ts';

/** Logs out after the password or the phone number was changed. A service may already have ended the login. */
export async function requireNewLogin(): Promise<void> {
  if (isLoggedIn()) await logoutToLogin();
}
