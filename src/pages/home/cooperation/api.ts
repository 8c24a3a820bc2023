import { DomainName } from '#common/environment.ts';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import { path } from '#common/request/HttpClient.ts';
import { postChange } from '#common/request/request.ts';
import { readSiteInfo } from '#pages/site/models.ts';

/** The role that the site applies for on a route. */
export type CooperationKind = 'RECOMMEND' | 'ACTIVITY';

/** Applies for a cooperation. The platform's staff decide later and send a notice. */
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
      // Despite its name, this field must contain the `pid`.
      routeId: route.pid,
      siteId,
      siteName,
      fromAddress,
      receiverAddress,
      routeName: route.fromToArea,
      cooperativeUserType: 'SUPPLY',
    },
    // The outcome can't be checked, because no service returns the applications. If the user applies again,
    // the service reports the existing application.
    { service: DomainName.bffCenter, checkApplied: null, invalidates: null },
  );
}
