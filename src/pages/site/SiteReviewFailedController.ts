import { makeAutoObservable } from 'mobx';
import { fetchSiteEstablishApply } from './api.ts';
import type { SiteEstablishApply } from './models.ts';
import { refreshApplication } from './refreshApplication.ts';

export class SiteReviewFailedController {
  apply: SiteEstablishApply | null = null;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async start(): Promise<void> {
    this.apply = (await fetchSiteEstablishApply()) ?? null;
  }

  /** The page may stay, with the reason of a second refusal. */
  async refresh(): Promise<void> {
    this.apply = (await refreshApplication()) ?? this.apply;
  }
}
