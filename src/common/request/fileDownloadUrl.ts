import { DomainName, environment } from '#common/environment.ts';
import { path } from './HttpClient.ts';

/** Where a stored picture or document lies; "" without a file. Services also write "null" for none. */
export const fileDownloadUrl = (fileId: string | null | undefined): string =>
  fileId && fileId !== 'null'
    ? environment.baseUrls[DomainName.businessCenter] + path`/file/downloadFileById?fileId=${fileId}`
    : '';
