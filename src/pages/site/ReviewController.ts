import { makeAutoObservable } from 'mobx';
import { okOrShowError } from '#common/request/okOrShowError.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { PageRoute } from '#kv_component_library/navigation/Pages.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { findStartPage } from './findStartPage.ts';
import type { SiteEstablishApply } from './models.ts';

/** The application that both pages about it tell of: who opens them has read it. */
export class ReviewController {
  apply: SiteEstablishApply | null;

  constructor(readonly route: PageRoute<'/siteUnderReviewView'>) {
    this.apply = route.arguments.apply ?? null;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Reads it anew and goes where it belongs; the page may stay, with the reason of a second refusal. */
  async refresh(): Promise<void> {
    const startPage = await fetchWithLoading(this.route, findStartPage);
    if (!okOrShowError(startPage, '接口异常')) return;
    this.apply = startPage.data.apply;
    await appNavigator.replaceAllUnlessCurrent(startPage.data.page, { apply: this.apply });
  }
}
