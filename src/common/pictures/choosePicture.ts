import { logException } from '#common/logging/logException.ts';
import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { runWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showResultToast } from '#kv_component_library/overlays/toast.tsx';
import {
  albumText,
  cameraText,
  ensureAlbumPermission,
  ensureCameraPermission,
} from '#kv_component_library/permissions/ensurePermission.ts';
import { offerAppSettings } from '#kv_component_library/permissions/offerAppSettings.ts';
import { compressPicture } from '#kv_component_library/pictures/compressPicture.ts';
import { type PictureSource, pickingNeedsPermission, pickPicture, restorePhoto } from '#native/pictures.ts';
import { storageErrorOr } from '#native/StorageError.ts';

/**
 * Asks the user for the source (camera or album), for the permission and for the picture. Returns a
 * compressed picture, or undefined if the user has cancelled or an error was shown. With a `restoreKey`,
 * `restorePicture` can return the photo if the phone kills the app meanwhile.
 */
export async function choosePicture(opener: Opener, restoreKey?: string): Promise<File | undefined> {
  const choice = await showActionSheet(opener, ['拍照', '从手机相册选择'], { areActions: true });
  if (choice === undefined) return undefined;
  const source = choice === 0 ? 'camera' : 'album';
  if (pickingNeedsPermission && !(await mayPick(opener, source))) return undefined;
  return compressed(pickPicture(source, restoreKey));
}

/**
 * Returns the photo that was taken with this `restoreKey` when the phone killed the app. Otherwise returns
 * undefined, or never resolves.
 */
export const restorePicture = (restoreKey: string): Promise<File | undefined> =>
  compressed(restorePhoto(restoreKey));

async function compressed(picked: Promise<File | undefined>): Promise<File | undefined> {
  try {
    const picture = await picked;
    // This takes a second on slow phones. A form that is submitted meanwhile would lack the picture.
    return picture && (await runWithLoading(() => compressPicture(picture)));
  } catch (error) {
    logException(error);
    showResultToast(storageErrorOr(error, '上传图片格式错误，请重新上传'), 'cross');
  }
}

async function mayPick(opener: Opener, source: PictureSource): Promise<boolean> {
  const allowed = await (source === 'camera' ? ensureCameraPermission() : ensureAlbumPermission());
  if (!allowed) void offerAppSettings(opener, source === 'camera' ? cameraText : albumText);
  return allowed;
}
