import { DomainName } from '#common/environment.ts';
import { id, required } from '#common/models/model.ts';
import { HttpContent } from '#common/request/HttpClient.ts';
import { postRequest } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';

interface UploadOptions {
  /**
   * Reports the upload progress in bytes. On phones, it may not be called for small files, so use the promise
   * of the upload to know when it has finished.
   */
  onSent?: (sent: number, total: number) => void;
  /** Aborts the upload. */
  signal?: AbortSignal;
  /** See `postRequest`. */
  acceptsAnyStatus?: boolean;
}

/**
 * Uploads a file; `data` in the response is its id. `type` tells what the picture shows; "99" stands for
 * anything else.
 */
export function uploadFile(file: File, type: string, options: UploadOptions = {}) {
  const body = new FormData();
  body.append('file', file);
  body.append('appId', settings.businessAppId);
  body.append('type', type);
  return postRequest('/file/uploadFile', body, {
    service: DomainName.businessCenter,
    content: HttpContent.formData,
    data: required(id),
    ...options,
  });
}
