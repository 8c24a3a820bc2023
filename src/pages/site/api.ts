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

let asked = 0;
/** The newest question whose answer has been stored. */
let answered = 0;
let changes = 0;
watchInvalidation('site', () => changes++);

/** The stored record, which the whole app reads, follows the answer. */
export async function refreshSite(): Promise<ApiResponse<SiteInfo | null> | null> {
  const turn = ++asked;
  const known = changes;
  const answer = await fetchSiteByUser(mainAccount().bizAccountId);
  // The whole app asks in the name of the stored site: none in its place would shut it out.
  if (!answer?.ok || !answer.data) return answer;
  // It may tell how things stood before the user changed them.
  if (known !== changes) return refreshSite();
  if (turn > answered) {
    answered = turn;
    await saveSiteInfo(answer.data);
  }
  return answer;
}

/** The id of the site for which the user works; "" before it is known. */
export const ownSiteId = (): string => readSiteInfo()?.id ?? '';

export const fetchSiteDetail = () =>
  getRequest(path`/site/api/sites/${ownSiteId()}`, {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nullable(SiteDetail),
  });

/** Only its editor shows it, and reads it anew each time. */
export const updateSiteNotice = (text: string) => updateSite('notice', 'siteNotice', text, null);

export const updateSitePicture = (fileId: string) => updateSite('picture', 'pictureFirst', fileId, 'site');

const updateSite = (
  part: string,
  key: 'siteNotice' | 'pictureFirst',
  value: string,
  changes: QueryTag | null,
) =>
  putRequest(
    path`/site/api/sites/${ownSiteId()}/${part}`,
    { id: ownSiteId(), [key]: value },
    {
      service,
      invalidates: changes,
      checkApplied: fetchAndCheck(fetchSiteDetail, (site) => site && (site[key] ?? '') === value),
    },
  );

/** The owner's application for a site: null when there is none. */
export const fetchSiteEstablishApply = (bizAccountId = mainAccount().bizAccountId, token?: string) =>
  getRequest(path`/site/api/site-establish-applys/user/${bizAccountId}`, {
    service,
    data: nullable(SiteEstablishApply),
    token,
  });
