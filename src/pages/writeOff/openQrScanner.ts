import type { Opener } from '#kv_component_library/navigation/Route.ts';
import {
  ensureAlbumPermission,
  ensureCameraPermission,
} from '#kv_component_library/permissions/ensurePermission.ts';
import { offerAppSettings } from '#kv_component_library/permissions/offerAppSettings.ts';

const cameraText = '允许"Vesmo后市场"使用您的摄像头？需要访问您的摄像头权限，以便于您扫描二维码进行应用';
export const albumText = '允许"Vesmo后市场"使用您的相册？需要访问您的相册权限，以便于您识别二维码进行应用';

/**
 * Requests the permissions for the scanner and opens it. A driver's code is passed to the redemption page
 * below. If the user binds a cloud speaker, returns its id.
 */
export async function openQrScanner(opener: Opener): Promise<string | undefined> {
  const hasCamera = await ensureCameraPermission(cameraText);
  const hasAlbum = await ensureAlbumPermission(albumText);
  if (!hasCamera || !hasAlbum) {
    void offerAppSettings(opener, hasCamera ? albumText : cameraText);
    return undefined;
  }
  return opener.push('/qrScanView');
}
