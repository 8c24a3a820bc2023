import type { Opener } from '#kv_component_library/navigation/Route.ts';
import {
  explainAndRequestPermission,
  isAllowed,
} from '#kv_component_library/permissions/ensurePermission.ts';
import { offerAppSettings } from '#kv_component_library/permissions/offerAppSettings.ts';

export const cameraText = '需要授予 相机权限，以正常使用拍摄图片视频、视频通话等功能。';
export const microphoneText = '需要授予 麦克风权限，以正常使用发送语音消息、拍摄视频、音视频通话等功能。';

/**
 * Requests a permission for the chat and returns whether it is granted. If it was denied permanently, also
 * offers to open the settings, without waiting for the user's answer.
 */
export async function requestChatPermission(
  opener: Opener,
  permission: 'camera' | 'microphone',
  text: string,
): Promise<boolean> {
  const status = await explainAndRequestPermission(permission, text, '提示');
  if (status === 'permanentlyDenied') void offerAppSettings(opener, text);
  return isAllowed(status);
}
