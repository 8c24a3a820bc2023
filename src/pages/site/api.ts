import { DomainName } from '#common/environment.ts';
import { nullable } from '#common/models/model.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { type ApiResponse, getRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { watchInvalidation } from '#kv_component_library/navigation/invalidation.ts';
import type { QueryTag } from '#kv_component_library/state/BaseQuery.ts';
import { readSiteInfo, SiteDetail, SiteEstablishApply, SiteInfo, saveSiteInfo } from './models.ts';

const service = DomainName.marketCenter;

export const fetchSiteByUser = (bizAccountId: string, token?: string) =>
  getRequest(path`/site/api/sites/user/${bizAccountId}`, {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nullable(SiteInfo),
    token,
  });

let newestRequest = 0;
/** Number of the newest request whose response was stored. */
let newestStored = 0;
let invalidations = 0;
watchInvalidation('site', () => invalidations++);

/** Refetches the site and stores it for the whole app. */
export async function refreshSite(): Promise<ApiResponse<SiteInfo | null> | null> {
  const request = ++newestRequest;
  const invalidationsBefore = invalidations;
  const response = await fetchSiteByUser(mainAccount().bizAccountId);
  // Don't replace the stored site by nothing, because all requests need its id.
  if (!response?.ok || !response.data) return response;
  // The user has changed the site during the request, so the response may be outdated.
  if (invalidationsBefore !== invalidations) return refreshSite();
  if (request > newestStored) {
    newestStored = request;
    await saveSiteInfo(response.data);
  }
  return response;
}

/** Returns the id of the user's site, or "" if it isn't known yet. */
export const ownSiteId = (): string => readSiteInfo()?.id ?? '';

export const fetchSiteDetail = () =>
  getRequest(path`/site/api/sites/${ownSiteId()}`, {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nullable(SiteDetail),
  });

/** Invalidates nothing, because only its editor shows the notice, and reloads it each time. */
export const updateSiteNotice = (text: string) => updateSite('notice', 'siteNotice', text, null);

export const updateSitePicture = (fileId: string) => updateSite('picture', 'pictureFirst', fileId, 'site');

const updateSite = (
  part: string,
  key: 'siteNotice' | 'pictureFirst',
  value: string,
  invalidations: QueryTag | null,
) =>
  putRequest(
    path`/site/api/sites/${ownSiteId()}/${part}`,
    { id: ownSiteId(), [key]: value },
    {
      service,
      invalidates: invalidations,
      checkApplied: fetchAndCheck(fetchSiteDetail, (site) =>
        site ? (site[key] ?? '') === value : 'unknown',
      ),
    },
  );

/** Fetches the owner's application for a site, or null if there is none. */
export const fetchSiteEstablishApply = (bizAccountId = mainAccount().bizAccountId, token?: string) =>
  getRequest(path`/site/api/site-establish-applys/user/${bizAccountId}`, {
    service,
    data: nullable(SiteEstablishApply),
    token,
  });
