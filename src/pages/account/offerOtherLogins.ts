/*
 * Connects the login page to the carrier's one-tap login and to WeChat. Both use the controller's
 * signIn, and a WeChat account without a phone number is handed to the one-tap object for binding.
 */
import { flagPreference } from '#common/preferences.ts';
import { watchWechatAuthorisation } from '#common/wechat/watchWechatAuthorisation.ts';
import { findOneTapLogin } from '#native/oneTapLogin.ts';
import type { LoginCodePwdController } from './LoginCodePwdController.ts';
import { loginWithWechat, UnboundWechat } from './login.ts';
import { OneTapSignIn } from './OneTapSignIn.ts';

/** Offers one-tap login and login with WeChat. */
export async function offerOtherLogins(login: LoginCodePwdController): Promise<void> {
  const oneTap = new OneTapSignIn(login, await connectCarrier());
  // Not awaited, because start lasts until the carrier's page has ended, and WeChat has to be
  // watched meanwhile.
  void oneTap.start();
  await watchWechatAuthorisation(login.route, async (jsCode) => {
    const loginError = await login.signIn(() => loginWithWechat(jsCode));
    // UnboundWechat has an empty message, so signIn has shown no toast for it.
    if (loginError instanceof UnboundWechat) await oneTap.bindWechat(jsCode, loginError.openId);
  });
}

async function connectCarrier() {
  const carrier = await findOneTapLogin();
  if (carrier || import.meta.env.VITE_ENVIRONMENT !== '3') return carrier;
  // To simulate a SIM card in development, run `localStorage.oneTap = 'true'` in the browser's console.
  if (!flagPreference('oneTap', 'phone').read()) return undefined;
  return (await import('./oneTapMock.tsx')).oneTapMock;
}
