import { DomainName } from '#common/environment.ts';
import { listOf } from '#common/models/model.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { deleteRequest, getRequest, putRequest, submitRequest } from '#common/request/request.ts';
import { toldBy } from '#common/request/toldBy.ts';
import { timeText } from '#kv_component_library/dateTime.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { isAsWanted } from './isAsWanted.ts';
import { hasEnded, type NewPromotion, PromotionPriceRecord } from './models.ts';

const service = DomainName.marketCenter;
const content = HttpContent.xWwwFormUrlEncoded;

export const fetchPromotionPrices = () =>
  getRequest(
    path`/site/api/sites/${ownSiteId()}/site-goods/site-goods-skus/site-goods-sku-promotion-prices`,
    { service, content, data: listOf(PromotionPriceRecord) },
  );

const ofGoods = (skuId: string | null) =>
  path`/site/api/sites/${ownSiteId()}/site-goods/site-goods-skus/${skuId}/site-goods-sku-promotion-prices`;

/** Goods have one promotion at a time: the code "edit" then comes with the id of the one to replace. */
export const savePromotionPrice = (promotion: NewPromotion, replaced: string | null = null) =>
  submitRequest(
    ofGoods(promotion.siteGoodsSkuId),
    {
      id: replaced,
      days: promotion.period.days ?? null,
      siteGoodsSkuId: promotion.siteGoodsSkuId,
      siteId: ownSiteId(),
      sitePromotionDiscountAmount: promotion.amount,
      sitePromotionEndTime: timeText(promotion.period.endDate),
    },
    {
      service,
      changes: 'offer',
      isDone: toldBy(fetchPromotionPrices, (records) =>
        records.some((record) => isAsWanted(record, promotion)),
      ),
    },
  );

export const endPromotionPrice = ({ id, siteGoodsSkuId }: PromotionPriceRecord) =>
  putRequest(`${ofGoods(siteGoodsSkuId)}${path`/${id}/invalid`}`, undefined, {
    service,
    content,
    changes: 'offer',
    isDone: toldBy(fetchPromotionPrices, (records) =>
      records.some((record) => record.id === id && hasEnded(record)),
    ),
  });

export const deletePromotionPrice = ({ id, siteGoodsSkuId }: PromotionPriceRecord) =>
  deleteRequest(ofGoods(siteGoodsSkuId) + path`/${id}`, undefined, {
    service,
    content,
    changes: 'offer',
    isDone: toldBy(fetchPromotionPrices, (records) => records.every((record) => record.id !== id)),
  });
