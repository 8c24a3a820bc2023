import { DomainName } from '#common/environment.ts';
import { orEmpty } from '#common/models/model.ts';
import { postRequest } from '#common/request/request.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { PledgeRouteSummary } from './models.ts';

/** Fetches all transports near the site for which the site may pay freight in advance. */
export const fetchPledgeWaybills = () =>
  postRequest(
    '/site/api/condition/route/pledge-waybills',
    { routeId: '', shipperId: '', siteId: ownSiteId() },
    { service: DomainName.mallCenter, data: orEmpty(PledgeRouteSummary) },
  );
