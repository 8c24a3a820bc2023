import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { quietly } from '#common/request/changes.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import type { Messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { RefusalCode } from '#kv_tencent_im_sdk/MessagingService.ts';

/** Files of messages lie with the platform's others. The message itself tells the user how that went. */
export const storeFile: Messaging['storeFile'] = async (file, onSent) => {
  const answer = await quietly(() => uploadFile(file, PictureKind.other, { onSent }));
  if (!answer) throw new Error(`${file.name} did not go up.`);
  if (!answer.ok) throw Object.assign(new Error(answer.message), { code: RefusalCode.call });
  return fileDownloadUrl(answer.data);
};
