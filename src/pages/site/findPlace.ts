import type { Answer } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import type { PageName } from '#kv_component_library/navigation/Pages.ts';
import { refreshAccounts } from '#pages/account/api.ts';
import { fetchSiteByUser, fetchSiteEstablishApply, ownSiteId } from './api.ts';
import { noSite, pageOfApplication, type SiteEstablishApply, saveSiteInfo } from './models.ts';

export interface Place {
  page: PageName;
  apply: SiteEstablishApply | null;
}

/** Finds out where the signed-in user belongs, and gets what the main page needs of a newly approved site. */
export async function findPlace(): Promise<Answer<Place> | null> {
  const answer = await fetchSiteEstablishApply();
  if (!answer?.ok) return answer;
  const apply = answer.data;
  const page = pageOfApplication(apply);
  if (page === '/main' && !ownSiteId()) {
    const site = await fetchSiteByUser(mainAccount().bizAccountId);
    if (!site?.ok) return site;
    if (!site.data?.id) return { ...site, ok: false, message: noSite };
    await refreshAccounts();
    await saveSiteInfo(site.data);
  }
  return { ...answer, data: { page, apply } };
}
