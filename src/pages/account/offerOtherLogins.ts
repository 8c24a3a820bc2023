import { flagPreference } from '#common/preferences.ts';
import { watchWechatAuthorisation } from '#common/wechat/watchWechatAuthorisation.ts';
import { findOneTapLogin } from '#native/oneTapLogin.ts';
import type { LoginCodePwdController } from './LoginCodePwdController.ts';
import { loginWithWechat, UnboundWechat } from './login.ts';
import { OneTapSignIn } from './OneTapSignIn.ts';

/** What signs in without the fields of the login page: the phone's own SIM card, and WeChat. */
export async function offerOtherLogins(login: LoginCodePwdController): Promise<void> {
  const oneTap = new OneTapSignIn(login, await connectCarrier());
  void oneTap.start();
  await watchWechatAuthorisation(login.route, async (jsCode) => {
    const loginError = await login.signIn(() => loginWithWechat(jsCode));
    if (loginError instanceof UnboundWechat) await oneTap.bindWechat(jsCode, loginError.openId);
  });
}

async function connectCarrier() {
  const carrier = await findOneTapLogin();
  if (carrier || import.meta.env.VITE_ENVIRONMENT !== '3') return carrier;
  // `localStorage.oneTap = 'true'` in the browser's console puts a SIM card into the phone.
  if (!flagPreference('oneTap', 'phone').read()) return undefined;
  return (await import('./oneTapMock.tsx')).oneTapMock;
}
