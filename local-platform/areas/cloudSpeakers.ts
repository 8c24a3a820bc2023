import type { Platform } from '../createPlatform.ts';
import { Refusal } from '../Refusal.ts';
import { accounts } from './accounts.ts';

/** Speakers that call out what has been paid. Their ids look like YLB20240001. */
export function cloudSpeakers({ bff, use }: Platform) {
  const { people } = use(accounts);

  function sceneOf(userId: unknown) {
    const owner = people.find(({ bizAccountId }) => bizAccountId === userId);
    if (!owner) throw new Refusal('用户不存在');
    return owner.scene;
  }

  bff.post('/gas-station-bff/api/site/:siteId/site-cloud-voices', '0', ({ body: { deviceId, userId } }) => {
    if (typeof deviceId !== 'string' || !/^YLB\d{8}$/.test(deviceId)) throw new Refusal('设备不存在');
    Object.assign(sceneOf(userId), { bindCloudSpeaker: 1, cloudSpeakerDeviceId: deviceId });
  });

  bff.delete('/gas-station-bff/api/site/:siteId/site-cloud-voices', '0', ({ body }) => {
    Object.assign(sceneOf(body.userId), { bindCloudSpeaker: 0, cloudSpeakerDeviceId: '' });
  });
}
