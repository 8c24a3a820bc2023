import { DomainName } from '#common/environment.ts';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import { path } from '#common/request/HttpClient.ts';
import { postChange } from '#common/request/request.ts';
import { readSiteInfo } from '#pages/site/models.ts';

/** What the site wants to be to a route. */
export type CooperationKind = 'RECOMMEND' | 'ACTIVITY';

/** The platform's people decide later, and send a notice. */
export function applyForCooperation(
  route: NearbyRoute,
  cooperativeType: CooperationKind,
  applyReason: string,
) {
  const { id: siteId = null, siteName = null } = readSiteInfo() ?? {};
  const [fromAddress = '', receiverAddress = ''] = (route.routeAddress ?? '').split('---');
  return postChange(
    path`/gas-station-bff/api/sites/${siteId}/site-cooperative-applys`,
    {
      applyReason,
      cooperativeType,
      // The service means the `pid`.
      routeId: route.pid,
      siteId,
      siteName,
      fromAddress,
      receiverAddress,
      routeName: route.fromToArea,
      cooperativeUserType: 'SUPPLY',
    },
    // No service tells which applications there are. Who applies again hears of the first one.
    { service: DomainName.bffCenter, checkApplied: null, invalidates: null },
  );
}
