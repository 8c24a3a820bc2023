import { DomainName, environment } from '#common/environment.ts';
import { path } from './HttpClient.ts';

/**
 * Returns the URL of an uploaded picture or document, or "" if there is no file. Some services send "null" in
 * this case.
 */
export const fileDownloadUrl = (fileId: string | null | undefined): string =>
  fileId && fileId !== 'null'
    ? environment.baseUrls[DomainName.businessCenter] + path`/file/downloadFileById?fileId=${fileId}`
    : '';
