/*
 * Asks for permissions, shows a snack bar and an action sheet, and chooses or uploads a picture.
 * Results are returned to the group page, which shows them as a toast.
 */
import { choosePicture } from '#common/pictures/choosePicture.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { showActionSheet } from '#kv_component_library/dialogs/showActionSheet.tsx';
import { showSnackBar } from '#kv_component_library/overlays/snackBar.tsx';
import {
  ensureAlbumPermission,
  ensureCameraPermission,
  ensureLocationPermission,
} from '#kv_component_library/permissions/ensurePermission.ts';
import { offerAppSettings } from '#kv_component_library/permissions/offerAppSettings.ts';
import type { Samples } from '../groupPage.tsx';

export const title = '权限与图片';

export const samples: Samples = {
  相机权限: () => ensureCameraPermission(),
  相册权限: () => ensureAlbumPermission(),
  位置权限: (page) => ensureLocationPermission(page),
  前往设置: (page) => offerAppSettings(page, '需要访问您的摄像头权限，以便于您扫描二维码进行应用'),
  底部提示: () => showSnackBar('网络连接不稳定，下载文件已损坏。\n请重新下载', 5),
  选项面板: (page) => showActionSheet(page, ['微信好友', '朋友圈', '保存到相册']),
  // A chosen picture is reported by type and rounded size, so 153,600 bytes give `150 KB`. Without
  // a picture, the missing value itself is returned.
  选择图片: async (page) => {
    const picture = await choosePicture(page);
    return picture && `${picture.type} ${Math.round(picture.size / 1024)} KB`;
  },
  // The upload is skipped when no picture was chosen. Otherwise the toast shows the data of a
  // successful response or the message of a failed one.
  上传图片: async (page) => {
    const picture = await choosePicture(page);
    const response = picture && (await uploadFile(picture, '99'));
    return response?.ok ? response.data : response?.message;
  },
};
