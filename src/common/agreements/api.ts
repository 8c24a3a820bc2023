import { DomainName } from '#common/environment.ts';
import { type Infer, id, model, text } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { HttpContent, type QueryParams } from '#common/request/HttpClient.ts';
import { getRequest } from '#common/request/request.ts';
import type { FetchResult } from '#kv_component_library/state/BaseQuery.ts';

export const AgreementRecord = model('AgreementRecord', {
  id,
  agreementName: text,
  /** HTML. */
  content: text,
});
export type AgreementRecord = Infer<typeof AgreementRecord>;

export interface Agreement {
  title: string;
  /** `systemType` and `type` identify the agreement. */
  systemType: number;
  type: number;
}

/** Fetches one agreement by its `systemType` and `type`, or a page with all agreements of a system. */
export const fetchAgreements = (query: QueryParams) =>
  getRequest('/agreements', {
    service: DomainName.businessCenter,
    success: 0,
    query,
    content: HttpContent.xWwwFormUrlEncoded,
    data: pageOf(AgreementRecord),
  });

/** Returns the text as HTML, or null if there was no response or the platform has no text. */
export async function fetchAgreementText({ systemType, type }: Agreement): Promise<FetchResult<string>> {
  const response = await fetchAgreements({ systemType, type });
  if (!response?.ok) return response;
  const text = response.data.list[0]?.content;
  return text ? { ok: true, data: text } : null;
}
