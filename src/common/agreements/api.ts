import { DomainName } from '#common/environment.ts';
import { id, model, type Of, text } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { HttpContent, type Query } from '#common/request/HttpClient.ts';
import { getRequest } from '#common/request/request.ts';

export const AgreementRecord = model('AgreementRecord', {
  id,
  agreementName: text,
  /** HTML. */
  content: text,
});
export type AgreementRecord = Of<typeof AgreementRecord>;

/** One by its `systemType` and `type`, or a page of all of a system. */
export const fetchAgreements = (query: Query) =>
  getRequest('/agreements', {
    service: DomainName.businessCenter,
    success: 0,
    query,
    content: HttpContent.xWwwFormUrlEncoded,
    data: pageOf(AgreementRecord),
  });
