import { DomainName } from '#common/environment.ts';
import { id, required } from '#common/models/model.ts';
import { HttpContent } from '#common/request/HttpClient.ts';
import { postRequest } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';

interface UploadOptions {
  /** Bytes. Phones tell it of large files only: the end of an upload is that of its promise. */
  onSent?: (sent: number, total: number) => void;
  /** The file isn't wanted any more. */
  signal?: AbortSignal;
  /** See `postRequest`. */
  acceptsAnyStatus?: boolean;
}

/** Stores a file; `data` is its id. The type says what the picture shows, "99" for no special kind. */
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
