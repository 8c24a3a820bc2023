import type { Platform } from '../createPlatform.ts';
import { pledgeRoutes, pledgeSums } from '../orders/pledgeRoutes.ts';
import { sites } from './sites.ts';

/** Transports whose freight a site may advance. */
export function waybills({ mall, use }: Platform) {
  const { ownSite } = use(sites);
  const routes = pledgeRoutes();

  mall.post('/site/api/condition/route/pledge-waybills', '0', ({ account, body }) => {
    ownSite(account, body.siteId);
    const routeList = routes.filter(
      ({ routeId, shipperId }) =>
        (!body.routeId || routeId === body.routeId) && (!body.shipperId || shipperId === body.shipperId),
    );
    return { ...pledgeSums(routeList), routeList };
  });
}
