import { twoDecimals } from '#common/format/amounts.ts';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import { parseDateTime } from '#kv_component_library/dateTime.ts';
import { type BargainPrice, type MarketingSiteSku, routeIdsOf } from './models.ts';

interface BargainForm {
  selectedGoods: object | undefined;
  /** "yyyy-MM-dd HH:mm:ss", or "". */
  startTime: string;
  endTime: string;
  description: string;
}

/** Returns an error message if the form is incomplete or invalid, otherwise "". */
export function bargainFault({ selectedGoods, startTime, endTime, description }: BargainForm): string {
  if (!selectedGoods) return '请选择营销的商品';
  if (!startTime) return '请选择起始时间';
  if (!endTime) return '请选择截止时间';
  const [start, end] = [parseDateTime(startTime), parseDateTime(endTime)];
  if (start && end && end < start) return '终止时间不能小于起始时间';
  return description.trim() ? '' : '请输入营销内容';
}

/** Returns the ids of the routes for which the edited price is valid; undefined if they aren't known yet. */
export function routeIdsFor(
  record: BargainPrice,
  /** Null if the user hasn't changed the routes. */
  chosen: Pick<NearbyRoute, 'routeId'> | 'all' | null,
  around: readonly (string | null)[] | null | undefined,
): string[] | undefined {
  if (!chosen) return routeIdsOf(record);
  const ids = chosen === 'all' ? around : [chosen.routeId];
  return ids?.filter((id) => id !== null);
}

/**
 * Returns the question before saving. It mentions the price, because the current price of the goods replaces
 * the old special price.
 */
export function updateConfirmMessage(
  { siteBargainPrice }: BargainPrice,
  { marketPrice }: Pick<MarketingSiteSku, 'marketPrice'>,
): string {
  const confirmMessage = '是否修改更新该营销活动？';
  return siteBargainPrice === marketPrice
    ? confirmMessage
    : `${confirmMessage}\n专线特价将由¥${twoDecimals(siteBargainPrice)}变为¥${twoDecimals(marketPrice)}`;
}
