import { makeAutoObservable } from 'mobx';
import { mainAccount } from '#common/session/accounts.ts';
import { acceptedPrivacy, isLoggedIn, seenSplashGuide } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { crashReports } from '#native/crashReports.ts';
import { fetchSiteEstablishApply } from '#pages/site/api.ts';
import { pageOfApplication } from '#pages/site/models.ts';
import { showPrivacyGuide } from './showPrivacyGuide.tsx';

export class SplashController {
  /** Until it is known better the splash picture stands, not the guide. */
  guideSeen = true;
  readonly #route: Route;

  constructor(route: Route) {
    this.#route = route;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  firstFrame(): void {
    void this.#begin();
  }

  async finishGuide(): Promise<void> {
    await seenSplashGuide.save(true);
    void this.#route.push('/login_code_pwd');
  }

  async #begin(): Promise<void> {
    this.guideSeen = seenSplashGuide.read();
    if (!acceptedPrivacy.read()) {
      await showPrivacyGuide(this.#route);
      await acceptedPrivacy.save(true);
    }
    crashReports.start({ appId: settings.crashReportId, debugMode: false, blockMonitorTimeout: 3 });
    if (this.guideSeen) await this.#routeAfterSplash();
  }

  /** A failed question counts as an established site: its staff must get in without a network. */
  async #routeAfterSplash(): Promise<void> {
    // An app that was closed while it signed in has a token, but doesn't know whose.
    if (!isLoggedIn() || !mainAccount().bizAccountId) {
      return appNavigator.replaceAll('/login_code_pwd', { loginType: 'codeLogin', showBack: false });
    }
    // On a slow network the picture alone would look as if the app hung.
    let endLoading = () => {};
    const stopWaiting = this.#route.after(1500, () => {
      endLoading = showLoading();
    });
    const apply = await fetchSiteEstablishApply();
    stopWaiting();
    endLoading();
    const page = pageOfApplication(apply);
    if (!page) return appNavigator.replaceAll('/main');
    const wait = apply?.state === 'REJECTED' ? 0 : 1000;
    this.#route.after(wait, () => void appNavigator.replaceAll(page, { apply }));
  }
}
