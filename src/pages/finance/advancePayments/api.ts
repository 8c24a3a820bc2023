import { DomainName } from '#common/environment.ts';
import { nullable } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { AdvancePayment } from './models.ts';

const service = DomainName.mallCenter;

/** Fetches payments and returns, but not the amounts that were deducted from the site's earnings. */
export const fetchDepositPrepayRecords = ({ pageNum, pageSize }: PageParams) =>
  postRequest(
    '/site/api/page/condition/site-deposit-prepay-records',
    { pageNum, pageSize, condition: { siteId: ownSiteId(), types: [1, 2], businessType: 'prepay' } },
    { service, data: pageOf(AdvancePayment) },
  );

export const fetchDepositPrepayRecordDetail = (id: string) =>
  getRequest(path`/site/api/business/sites/${ownSiteId()}/site-deposit-prepay-records/${id}`, {
    service,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nullable(AdvancePayment),
  });
