import { DomainName } from '#common/environment.ts';
import type { Codec } from '#common/models/model.ts';
import { postRequest } from '#common/request/request.ts';
import { settings } from '#common/settings.ts';
import type { PictureKind } from './PictureKind.ts';

/** Requests text recognition for an uploaded picture of a document. `codec` describes the expected result. */
export const requestOcr = <T>(fileId: string, kind: PictureKind, codec: Codec<T>) =>
  postRequest(
    '/verify/ocr',
    { appId: settings.businessAppId, data: { fileId, ocrType: kind } },
    { service: DomainName.businessCenter, data: codec },
  );
