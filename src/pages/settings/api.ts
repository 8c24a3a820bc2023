import { DomainName } from '#common/environment.ts';
import { path } from '#common/request/HttpClient.ts';
import { deleteRequest } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { ownSiteId } from '#pages/site/api.ts';

export const unbindCloudSpeaker = (deviceId: string) =>
  deleteRequest(
    path`/gas-station-bff/api/site/${ownSiteId()}/site-cloud-voices`,
    { deviceId, userId: mainAccount().bizAccountId, siteId: ownSiteId() },
    { service: DomainName.bffCenter },
  );
