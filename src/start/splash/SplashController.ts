import { makeAutoObservable, when } from 'mobx';
import { prefetchable } from '#common/request/prefetchable.ts';
import { acceptedPrivacy, isLoggedIn, seenSplashGuide } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessIconToast } from '#kv_component_library/overlays/toast.tsx';
import { Query } from '#kv_component_library/state/Query.ts';
import { crashReports } from '#native/crashReports.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { findStartPage, type StartPage } from '#pages/site/findStartPage.ts';
import { showPrivacyGuide } from './showPrivacyGuide.tsx';

const openLogin = () =>
  appNavigator.replaceAll('/login_code_pwd', { loginType: 'codeLogin', showBack: false });

/** With which the app begins: who only has to sign in needn't look at a picture before. */
export function openFirstPage(): Promise<void> {
  if (!acceptedPrivacy.read() || !seenSplashGuide.read() || isLoggedIn()) {
    return appNavigator.replaceAll('/splash');
  }
  crashReports.start(settings.crashReportId);
  return openLogin();
}

/** Where the signed-in user belongs. */
export const fetchStartPage = prefetchable(findStartPage);

export class SplashController {
  /** Until it is known better the splash picture stands, not the guide. */
  guideSeen = true;
  readonly startPage = new Query<StartPage>('untagged', () => this.#findStartPage());
  /** Why the service doesn't tell; "" without an answer. */
  errorMessage = '';

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  firstFrame(): void {
    void this.#begin();
  }

  async finishGuide(): Promise<void> {
    await seenSplashGuide.save(true);
    void this.route.push('/login_code_pwd');
  }

  async #begin(): Promise<void> {
    this.guideSeen = seenSplashGuide.read();
    if (!acceptedPrivacy.read()) {
      if (!(await showPrivacyGuide(this.route))) return;
      await acceptedPrivacy.save(true);
    }
    crashReports.start(settings.crashReportId);
    if (!this.guideSeen) return;
    if (!isLoggedIn()) return openLogin();
    this.route.onDispose(when(() => !!this.startPage.data, this.#enter));
    await this.startPage.load();
  }

  async #findStartPage() {
    // On a slow network the picture alone would look as if the app hung.
    let endLoading = () => {};
    const stopWaiting = this.route.after(1500, () => {
      endLoading = showLoading();
    });
    const response = await fetchStartPage();
    stopWaiting();
    endLoading();
    this.errorMessage = response && !response.ok ? response.message || '接口异常' : '';
    // The people of an established site must get in all the same, also without a network.
    if (response?.ok || !ownSiteId()) return response;
    if (this.errorMessage) showSuccessIconToast(this.errorMessage);
    return { ok: true, data: { page: '/main', apply: null } } as const;
  }

  #enter = (): void => {
    const { page, apply } = this.startPage.data as StartPage;
    const wait = page === '/main' || apply?.state === 'REJECTED' ? 0 : 1000;
    this.route.after(wait, () => void appNavigator.replaceAll(page, { apply }));
  };
}
