import { DomainName } from '#common/environment.ts';
import { nullable } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest, putRequest } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { PickupStoreInfo, PickupStoreProduct, PlatformProductDetail } from './models.ts';

/** Fetches the platform's goods that the site stores and hands out. */
export const fetchPickupStoreProducts = ({ pageNum, pageSize }: PageParams) =>
  postRequest(
    '/store/api/page/condition/site/pickup-store',
    { pageNum, pageSize, siteId: ownSiteId() },
    { service: DomainName.mallCenter, data: pageOf(PickupStoreProduct) },
  );

export const fetchPlatformProductDetail = (productId: string) =>
  getRequest(path`/gas-station-bff/api/site-mall-goods/platform-product/${productId}`, {
    service: DomainName.bffCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nullable(PlatformProductDetail),
  });

export const fetchPickupStoreInfo = (recordId: string) =>
  getRequest(path`/store/api/pickup-store/${recordId}`, {
    service: DomainName.mallCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nullable(PickupStoreInfo),
  });

export const changeLaborFee = (recordId: string, laborFee: number) =>
  putRequest(
    path`/store/api/pickup-store/labor-fee/operate/${recordId}`,
    { laborFee },
    {
      service: DomainName.mallCenter,
      invalidates: 'supply',
      checkApplied: fetchAndCheck(
        () => fetchPickupStoreInfo(recordId),
        (store) => store?.laborFee === laborFee,
      ),
    },
  );
