import type { ApiResponse } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import type { PageName } from '#kv_component_library/navigation/Pages.ts';
import { refreshAccounts } from '#pages/account/api.ts';
import { fetchSiteByUser, fetchSiteEstablishApply, ownSiteId } from './api.ts';
import { pageOfApplication, type SiteEstablishApply, saveSiteInfo, siteNotFoundText } from './models.ts';

export interface StartPage {
  page: PageName;
  apply: SiteEstablishApply | null;
}

/**
 * Determines the page on which the logged-in user starts. If their site was just approved, also loads and
 * stores the data that the main page needs.
 */
export async function findStartPage(): Promise<ApiResponse<StartPage> | null> {
  const response = await fetchSiteEstablishApply();
  if (!response?.ok) return response;
  const apply = response.data;
  const page = pageOfApplication(apply);
  if (page === '/main' && !ownSiteId()) {
    const site = await fetchSiteByUser(mainAccount().bizAccountId);
    if (!site?.ok) return site;
    if (!site.data?.id) return { ...site, ok: false, message: siteNotFoundText };
    await refreshAccounts();
    await saveSiteInfo(site.data);
  }
  return { ...response, data: { page, apply } };
}
