import { DomainName } from '#common/environment.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { path } from '#common/request/HttpClient.ts';
import { deleteRequest, postChange } from '#common/request/request.ts';
import { mainAccount } from '#common/session/accounts.ts';
import { fetchSceneInfo } from '#pages/account/api.ts';
import { ownSiteId } from '#pages/site/api.ts';

const service = DomainName.bffCenter;
const speakerPath = () => path`/gas-station-bff/api/site/${ownSiteId()}/site-cloud-voices`;
const speaker = (deviceId: string) => ({
  deviceId,
  userId: mainAccount().bizAccountId,
  siteId: ownSiteId(),
});

/** Checks with the owner's account whether this speaker is bound to the site; "" checks that none is. */
const checkSpeaker = (deviceId: string) =>
  fetchAndCheck(fetchSceneInfo, (account) => {
    if (!account) return 'unknown';
    const boundDeviceId = account.bindCloudSpeaker === 1 ? account.cloudSpeakerDeviceId : '';
    return boundDeviceId === deviceId;
  });

/** Binds a speaker to the site. It announces the payments of drivers. */
export const bindCloudSpeaker = (deviceId: string) =>
  postChange(speakerPath(), speaker(deviceId), {
    service,
    invalidates: 'account',
    checkApplied: checkSpeaker(deviceId),
  });

export const unbindCloudSpeaker = (deviceId: string) =>
  deleteRequest(speakerPath(), speaker(deviceId), {
    service,
    invalidates: 'account',
    checkApplied: checkSpeaker(''),
  });
