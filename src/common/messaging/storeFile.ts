import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import { storageErrorCode } from '#common/request/RequestFailure.ts';
import { maintenanceCode, sessionExpiredCode } from '#common/request/request.ts';
import { withoutErrorToast } from '#common/request/withoutErrorToast.ts';
import type { Messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { MessagingError, MessagingErrorCode } from '#kv_tencent_im_sdk/MessagingService.ts';
import { StorageError } from '#native/StorageError.ts';

/**
 * Errors that have nothing to do with the file, so the upload can be retried: expired login, maintenance,
 * busy or unavailable server.
 */
const retryableStatuses = new Set([sessionExpiredCode, maintenanceCode, 408, 429, 502, 503, 504]);

/** Uploads a file of a message to the platform's file service. Errors aren't shown here, but in the message. */
export const storeFile: Messaging['storeFile'] = async (file, options) => {
  const response = await withoutErrorToast(() =>
    uploadFile(file, PictureKind.other, { ...options, acceptsAnyStatus: true }),
  );
  if (!response) throw new Error(`${file.name} was not uploaded.`);
  if (response.code === storageErrorCode) throw new StorageError(response.message);
  if (!response.ok) {
    const status = Number(response.code);
    const code = status >= 500 ? MessagingErrorCode.trouble : MessagingErrorCode.call;
    throw new MessagingError(
      `${file.name}: ${status} ${response.message}`,
      retryableStatuses.has(status) ? undefined : code,
    );
  }
  return fileDownloadUrl(response.data);
};
