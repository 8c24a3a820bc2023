import { DomainName } from '#common/environment.ts';
import { orEmpty } from '#common/models/model.ts';
import { postRequest } from '#common/request/request.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { PledgeRouteSummary } from './models.ts';

/** All transports near the site whose freight it may advance. */
export const fetchPledgeWaybills = () =>
  postRequest(
    '/site/api/condition/route/pledge-waybills',
    { routeId: '', shipperId: '', siteId: ownSiteId() },
    { service: DomainName.mallCenter, data: orEmpty(PledgeRouteSummary) },
  );
