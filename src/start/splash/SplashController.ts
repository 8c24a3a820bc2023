import { makeAutoObservable } from 'mobx';
import { mainAccount } from '#common/session/accounts.ts';
import { acceptedPrivacy, isLoggedIn, seenSplashGuide } from '#common/session/loginState.ts';
import { settings } from '#common/settings.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route, RouteArguments } from '#kv_component_library/navigation/Route.ts';
import { loadingOverlay } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { crashReports } from '#native/crashReports.ts';
import { fetchSiteEstablishApply } from '#pages/site/api.ts';
import { pageOfApplication } from '#pages/site/models.ts';
import { showPrivacyGuide } from './showPrivacyGuide.tsx';

const loginPage = ['/login_code_pwd', { loginType: 'codeLogin', showBack: false }] as const;

/** Where the app begins. Who only has to sign in needn't look at a picture before. */
export function firstPage(): readonly [name: string, args?: RouteArguments] {
  if (!acceptedPrivacy.read() || !seenSplashGuide.read() || !mustSignIn()) return ['/splash'];
  startCrashReports();
  return loginPage;
}

/** An app that was closed while it signed in has a token, but doesn't know whose. */
const mustSignIn = () => !isLoggedIn() || !mainAccount().bizAccountId;

const startCrashReports = () =>
  crashReports.start({ appId: settings.crashReportId, debugMode: false, blockMonitorTimeout: 3 });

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
    void appNavigator.push('/login_code_pwd');
  }

  async #begin(): Promise<void> {
    this.guideSeen = seenSplashGuide.read();
    if (!acceptedPrivacy.read()) {
      await showPrivacyGuide();
      await acceptedPrivacy.save(true);
    }
    startCrashReports();
    if (this.guideSeen) await this.#routeAfterSplash();
  }

  /** A failed question counts as an established site: its staff must get in without a network. */
  async #routeAfterSplash(): Promise<void> {
    if (mustSignIn()) return appNavigator.replaceAll(...loginPage);
    // On a slow network the picture alone would look as if the app hung.
    const stopWaiting = this.#route.after(1500, () => loadingOverlay.show());
    const apply = await fetchSiteEstablishApply();
    stopWaiting();
    loadingOverlay.hide();
    const page = pageOfApplication(apply);
    if (!page) return appNavigator.replaceAll('/main');
    const wait = apply?.state === 'REJECTED' ? 0 : 1000;
    this.#route.after(wait, () => void appNavigator.replaceAll(page, { apply }));
  }
}
