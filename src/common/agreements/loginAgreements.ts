import { environment } from '#common/environment.ts';
import type { WebPage } from '#common/views/openWebPage.ts';
import type { Agreement } from './api.ts';

/** The agreements that users accept when they sign in. Shown as web pages, or in the dialog that asks for consent. */
export const loginAgreements = [
  {
    title: '用户注册与服务协议',
    url: `${environment.webHost}/trovik_user_agreement.html`,
    systemType: 4,
    type: 3,
  },
  {
    title: '隐私政策',
    url: `${environment.webHost}/trovik_privacy_policy.html`,
    systemType: 4,
    type: 1,
  },
] as const satisfies readonly (WebPage & Agreement)[];
