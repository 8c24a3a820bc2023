import { makeAutoObservable } from 'mobx';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { findStartPage } from './findStartPage.ts';
import type { SiteEstablishApply } from './models.ts';

/** The application shown on the two review pages. It is passed to them as an argument. */
export class ReviewController {
  apply: SiteEstablishApply | null;

  constructor(readonly route: PageRoute<'/siteUnderReviewView'>) {
    this.apply = route.arguments.apply ?? null;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /**
   * Reloads the application and opens the page for its state. If the application was rejected again, the page
   * stays and shows the new reason.
   */
  async refresh(): Promise<void> {
    const startPage = await fetchWithLoading(this.route, findStartPage);
    if (!okOrShowError(startPage, '接口异常')) return;
    this.apply = startPage.data.apply;
    await appNavigator.replaceAllUnlessCurrent(startPage.data.page, { apply: this.apply });
  }
}
