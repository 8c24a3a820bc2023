import { makeAutoObservable } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchSiteEstablishApply } from './api.ts';
import type { SiteEstablishApply } from './models.ts';
import { refreshApplication } from './refreshApplication.ts';

export class SiteReviewFailedController {
  apply: SiteEstablishApply | null;

  /** Who opens the page has read the application as a rule. */
  constructor({ arguments: args }: Route) {
    this.apply = (args.apply as SiteEstablishApply | undefined) ?? null;
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async start(): Promise<void> {
    this.apply ??= (await fetchSiteEstablishApply()) ?? null;
  }

  /** The page may stay, with the reason of a second refusal. */
  async refresh(): Promise<void> {
    this.apply = (await refreshApplication()) ?? this.apply;
  }
}
