import { DomainName } from '#common/environment.ts';
import { nested } from '#common/models/model.ts';
import { accepted } from '#common/request/accepted.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, putRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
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

export const fetchSiteDetail = (showLoading = true) =>
  getRequest(path`/site/api/sites/${ownSiteId()}`, {
    service: DomainName.marketCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nested(SiteDetail),
    showLoading,
  });

export const updateSiteNotice = (siteNotice: string) =>
  putRequest(
    path`/site/api/sites/${ownSiteId()}/notice`,
    { id: ownSiteId(), siteNotice },
    { service: DomainName.marketCenter },
  );

export const updateSitePicture = (pictureFirst: string) =>
  putRequest(
    path`/site/api/sites/${ownSiteId()}/picture`,
    { id: ownSiteId(), pictureFirst },
    { service: DomainName.marketCenter },
  );

/** The owner's application for a site: null when there is none, undefined when it could not be read. */
export async function fetchSiteEstablishApply(): Promise<SiteEstablishApply | null | undefined> {
  const answer = await getRequest(path`/site/api/site-establish-applys/user/${mainAccount().bizAccountId}`, {
    service: DomainName.marketCenter,
    data: nested(SiteEstablishApply),
    showLoading: false,
  });
  return accepted(answer, '接口异常') ? answer.data : undefined;
}
