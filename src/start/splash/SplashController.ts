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

/** Opens the first page. Users who only have to log in skip the splash page. */
export function openFirstPage(): Promise<void> {
  if (!acceptedPrivacy.read() || !seenSplashGuide.read() || isLoggedIn()) {
    return appNavigator.replaceAll('/splash');
  }
  crashReports.start(settings.crashReportId);
  return openLogin();
}

/** Returns the page on which the signed-in user starts. */
export const fetchStartPage = prefetchable(findStartPage);

export class SplashController {
  /** True at first, so that the splash picture is shown until the app knows whether the user needs the guide. */
  guideSeen = true;
  readonly startPage = new Query<StartPage>('untagged', () => this.#findStartPage());
  /** The service's error message, or "" if there was no response. */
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
    // On a slow network, the app would seem to hang if only the splash picture was shown.
    let endLoading = () => {};
    const stopWaiting = this.route.after(1500, () => {
      endLoading = showLoading();
    });
    const response = await fetchStartPage();
    stopWaiting();
    endLoading();
    this.errorMessage = response && !response.ok ? response.message || '接口异常' : '';
    // If the user already has a site, they can use the app even if this request fails.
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
