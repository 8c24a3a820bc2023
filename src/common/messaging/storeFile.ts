import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { quietly } from '#common/request/changes.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { expiredCode } from '#common/request/request.ts';
import type { Messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { RefusalCode } from '#kv_tencent_im_sdk/MessagingService.ts';

/** Files of messages lie with the platform's others. The message itself tells the user how that went. */
export const storeFile: Messaging['storeFile'] = async (file, options) => {
  const answer = await quietly(() => uploadFile(file, PictureKind.other, { ...options, readsStatus: true }));
  if (!answer) throw new Error(`${file.name} did not go up.`);
  const { ok, code, message } = answer;
  if (!ok) {
    // Those concern the user's login or the whole platform: the file may go up later.
    const isRefused = code !== expiredCode && code !== -24;
    throw Object.assign(new Error(message), isRefused && { code: RefusalCode.call });
  }
  return fileDownloadUrl(answer.data);
};
