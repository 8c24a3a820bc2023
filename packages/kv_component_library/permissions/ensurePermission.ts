import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { hidePermissionBanner, showPermissionBanner } from '#kv_component_library/overlays/snackBar.tsx';
import {
  type Permission,
  type PermissionStatus,
  readPermission,
  requestPermission,
} from '#native/permissions.ts';
import { offerAppSettings } from './offerAppSettings.ts';

export const cameraText = '允许“Vesmo后市场”使用您的摄像头？需要访问您的摄像头权限，以便于您上传证照照片';
export const albumText = '允许“Vesmo后市场”使用您的相册？需要访问您的相册权限，以便于您上传、发送照片';
const locationText = '允许“Vesmo后市场”使用您的位置？需要访问您的位置权限，以便于您选择站点地址位置';
const exactText = '允许“Vesmo后市场”使用您的精确位置？需要您的精确位置，以便于在地图上准确选择站点地址';
const locationTitle = '位置权限说明';

/**
 * Returns the status of the permission, after asking the user if that is possible. While the system asks, a
 * banner explains the reason. A permission that was denied permanently isn't requested again.
 */
export async function explainAndRequestPermission(
  permission: Permission,
  text: string,
  title: string,
): Promise<PermissionStatus> {
  const status = await readPermission(permission);
  return status === 'denied' ? request(permission, text, title) : status;
}

async function request(permission: Permission, text: string, title: string): Promise<PermissionStatus> {
  showPermissionBanner(text, title);
  try {
    return await requestPermission(permission);
  } finally {
    hidePermissionBanner();
  }
}

export const isAllowed = (status: PermissionStatus): boolean => status === 'granted' || status === 'limited';

export const ensurePermission = async (
  ...args: Parameters<typeof explainAndRequestPermission>
): Promise<boolean> => isAllowed(await explainAndRequestPermission(...args));

export const ensureCameraPermission = (text = cameraText): Promise<boolean> =>
  ensurePermission('camera', text, '相机权限说明');

export const ensureAlbumPermission = (text = albumText): Promise<boolean> =>
  ensurePermission('album', text, '相册权限说明');

/** Requests permission to save files. If it is denied, offers to open the settings. */
export async function ensureStoragePermission(opener: Opener, text: string): Promise<boolean> {
  const allowed = await ensurePermission('album', text, '存储权限说明');
  if (!allowed) void offerAppSettings(opener, text, { title: '权限提示' });
  return allowed;
}

/**
 * Requests permission to read the position. If it is denied, offers to open the settings, unless
 * `offersSettings` is false because the caller can continue without a position.
 */
export async function ensureLocationPermission(
  opener: Opener,
  { offersSettings = true } = {},
): Promise<boolean> {
  const allowed = await ensurePermission('location', locationText, locationTitle);
  if (!allowed && offersSettings) {
    void offerAppSettings(opener, locationText, {
      title: 'Vesmo想要获取您的位置',
      labels: ['拒绝', '去授权'],
      permission: 'location',
    });
  }
  return allowed;
}

/** Asks again if the user has allowed only the approximate position. */
export async function requestExactPosition(): Promise<void> {
  if ((await readPermission('location')) === 'limited') await request('location', exactText, locationTitle);
}
