import { DomainName } from '#common/environment.ts';
import { nested } from '#common/models/model.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { showSuccessIconToast } from '#kv_component_library/toast.tsx';
import { readSiteInfo, SiteDetail, SiteEstablishApply, SiteInfo } from './models.ts';

export const fetchSiteByUser = (bizAccountId: string) =>
  getRequest(path`/site/api/sites/user/${bizAccountId}`, {
    service: DomainName.marketCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nested(SiteInfo),
    showLoading: false,
  });

/** The id of the site for which the user works; "" before it is known. */
export const ownSiteId = (): string => readSiteInfo()?.id ?? '';

export const fetchSiteDetail = (siteId: string, showLoading = true) =>
  getRequest(path`/site/api/sites/${siteId}`, {
    service: DomainName.marketCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nested(SiteDetail),
    showLoading,
  });

export const updateSiteNotice = (id: string, siteNotice: string) =>
  putRequest(path`/site/api/sites/${id}/notice`, { id, siteNotice }, { service: DomainName.marketCenter });

export const updateSitePicture = (id: string, pictureFirst: string) =>
  putRequest(path`/site/api/sites/${id}/picture`, { id, pictureFirst }, { service: DomainName.marketCenter });

/** The owner's application for a site: null when there is none, undefined when it could not be read. */
export async function fetchSiteEstablishApply(): Promise<SiteEstablishApply | null | undefined> {
  const answer = await getRequest(path`/site/api/site-establish-applys/user/${mainAccount().bizAccountId}`, {
    service: DomainName.marketCenter,
    data: nested(SiteEstablishApply),
    showLoading: false,
  });
  if (answer?.ok) return answer.data;
  if (answer) showSuccessIconToast(answer.message || '接口异常');
  return undefined;
}
