import { DomainName } from '#common/environment.ts';
import { nested } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { getRequest, postRequest, putRequest } from '#common/request/request.ts';
import { toldBy } from '#common/request/toldBy.ts';
import type { PageQuery } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { PickupStoreInfo, PickupStoreProduct, PlatformProductDetail } from './models.ts';

/** The platform's goods that the site keeps and hands out. */
export const fetchPickupStoreProducts = ({ pageNum, pageSize }: PageQuery) =>
  postRequest(
    '/store/api/page/condition/site/pickup-store',
    { pageNum, pageSize, siteId: ownSiteId() },
    { service: DomainName.mallCenter, data: pageOf(PickupStoreProduct) },
  );

export const fetchPlatformProductDetail = (productId: string) =>
  getRequest(path`/gas-station-bff/api/site-mall-goods/platform-product/${productId}`, {
    service: DomainName.bffCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nested(PlatformProductDetail),
  });

export const fetchPickupStoreInfo = (recordId: string) =>
  getRequest(path`/store/api/pickup-store/${recordId}`, {
    service: DomainName.mallCenter,
    content: HttpContent.xWwwFormUrlEncoded,
    data: nested(PickupStoreInfo),
  });

export const changeLaborFee = (recordId: string, laborFee: number) =>
  putRequest(
    path`/store/api/pickup-store/labor-fee/operate/${recordId}`,
    { laborFee },
    {
      service: DomainName.mallCenter,
      changes: 'supply',
      isDone: toldBy(
        () => fetchPickupStoreInfo(recordId),
        (store) => store?.laborFee === laborFee,
      ),
    },
  );
