import { logException } from '#common/logging/logException.ts';
import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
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
import { storageErrorOr } from '#native/StorageFull.ts';

/**
 * Asks where from, for the permission, and for the picture; it comes small enough to be sent. Undefined when the
 * user has given up, or has been told why there is none. By its `restoreKey`, `restorePicture` finds a photo again.
 */
export async function choosePicture(opener: Opener, restoreKey?: string): Promise<File | undefined> {
  const choice = await showActionSheet(opener, ['拍照', '从手机相册选择'], { areActions: true });
  if (choice === undefined) return undefined;
  const source = choice === 0 ? 'camera' : 'album';
  if (pickingNeedsPermission && !(await mayPick(opener, source))) return undefined;
  return compressed(pickPicture(source, restoreKey));
}

/** The photo that was being taken for this place when the phone ended the app; undefined, or never, without one. */
export const restorePicture = (restoreKey: string): Promise<File | undefined> =>
  compressed(restorePhoto(restoreKey));

async function compressed(picked: Promise<File | undefined>): Promise<File | undefined> {
  try {
    const picture = await picked;
    return picture && (await compressPicture(picture));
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
