import { DomainName } from '#common/environment.ts';
import { listOf } from '#common/models/model.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { HttpContent, path } from '#common/request/HttpClient.ts';
import { deleteRequest, getRequest, postChange, putRequest } from '#common/request/request.ts';
import { dateTimeText } from '#kv_component_library/dateTime.ts';
import { ownSiteId } from '#pages/site/api.ts';
import { isRequestedPromotion } from './isRequestedPromotion.ts';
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

/**
 * Saves a promotion. Goods can have only one, so if there is another, the service returns the code "edit"
 * with the id of the promotion to replace.
 */
export const savePromotionPrice = (promotion: NewPromotion, replaced: string | null = null) =>
  postChange(
    ofGoods(promotion.siteGoodsSkuId),
    {
      id: replaced,
      days: promotion.period.days ?? null,
      siteGoodsSkuId: promotion.siteGoodsSkuId,
      siteId: ownSiteId(),
      sitePromotionDiscountAmount: promotion.amount,
      sitePromotionEndTime: dateTimeText(promotion.period.endDate),
    },
    {
      service,
      invalidates: 'offer',
      checkApplied: fetchAndCheck(fetchPromotionPrices, (records) =>
        records.some((record) => isRequestedPromotion(record, promotion)),
      ),
    },
  );

export const endPromotionPrice = ({ id, siteGoodsSkuId }: PromotionPriceRecord) =>
  putRequest(`${ofGoods(siteGoodsSkuId)}${path`/${id}/invalid`}`, undefined, {
    service,
    content,
    invalidates: 'offer',
    checkApplied: fetchAndCheck(fetchPromotionPrices, (records) =>
      records.some((record) => record.id === id && hasEnded(record)),
    ),
  });

export const deletePromotionPrice = ({ id, siteGoodsSkuId }: PromotionPriceRecord) =>
  deleteRequest(ofGoods(siteGoodsSkuId) + path`/${id}`, undefined, {
    service,
    content,
    invalidates: 'offer',
    checkApplied: fetchAndCheck(fetchPromotionPrices, (records) =>
      records.every((record) => record.id !== id),
    ),
  });
