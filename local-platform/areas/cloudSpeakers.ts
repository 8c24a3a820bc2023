/*
 * Binds a cloud speaker to a user and unbinds it. The state lives in the `scene` of the user's
 * account, as a flag and a device id that change together, and the user gets a notice after each
 * change.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { timestamp } from '../timestamp.ts';
import { accounts } from './accounts.ts';
import { notices } from './notices.ts';

/** Speakers that announce payments. Their ids look like YLB20240001. */
export function cloudSpeakers({ bff, use }: Platform) {
  const { people } = use(accounts);
  const { notify } = use(notices);

  // Throws for an unknown user, so both routes stop before they change anything.
  function ownerOf(userId: unknown) {
    const owner = people.find(({ bizAccountId }) => bizAccountId === userId);
    if (!owner) throw new ApiError('用户不存在');
    return owner;
  }

  bff.post('/gas-station-bff/api/site/:siteId/site-cloud-voices', ({ body: { deviceId, userId } }) => {
    // Accepts exactly YLB and eight digits. A new id replaces the one bound before.
    if (typeof deviceId !== 'string' || !/^YLB\d{8}$/.test(deviceId)) throw new ApiError('设备不存在');
    const owner = ownerOf(userId);
    Object.assign(owner.scene, { bindCloudSpeaker: 1, cloudSpeakerDeviceId: deviceId });
    notify(owner, 'site_bind_cloud_voice', {
      createTime: timestamp(),
      content: `云喇叭 ${deviceId} 已绑定，收款后将自动播报`,
    });
  });

  bff.delete('/gas-station-bff/api/site/:siteId/site-cloud-voices', ({ body }) => {
    const owner = ownerOf(body.userId);
    // The text must be built before the next statement clears the device id that it names.
    const content = `云喇叭 ${owner.scene.cloudSpeakerDeviceId} 已解绑，不再播报收款`;
    Object.assign(owner.scene, { bindCloudSpeaker: 0, cloudSpeakerDeviceId: '' });
    notify(owner, 'site_unbind_cloud_voice', { createTime: timestamp(), content });
  });
}
