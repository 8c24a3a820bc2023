import { environment } from '#common/environment.ts';
import { appNavigator } from '#kv_component_library/Navigator.ts';

export interface WebPage {
  title: string;
  url: string;
}

export const agreementPages: readonly WebPage[] = [
  { title: '用户注册与服务协议', url: `${environment.webHost}/trovik_user_agreement.html` },
  { title: '隐私政策', url: `${environment.webHost}/trovik_privacy_policy.html` },
];

export function openWebPage({ title, url }: WebPage): void {
  void appNavigator.push('/html_view', { title, url: completeAddress(url) });
}

/** The platform also sends addresses without "https://"; those that begin with "/" lie on the app's own host. */
export const completeAddress = (url: string) => (/^(https?:|\/)/i.test(url) ? url : `https://${url}`);
