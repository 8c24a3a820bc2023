import { DomainName } from '#common/environment.ts';
import { isValidPlateNumber } from '#common/format/validation.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { postToMessaging } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { TruckOwnerItem } from './models.ts';

/** The people with whom the site may chat: all, those of a name, or those with a truck of that plate. */
export const searchSingleChatMembers = (keyword: string, query: PageParams) =>
  postToMessaging(
    '/vehicle-owner-bff/api/business-common/page/condition/single-chat-members',
    { ...query, condition: { sourceUserId: null, businessType: '1', ...searchCondition(keyword) } },
    { service: DomainName.bffCenter, data: pageOf(TruckOwnerItem) },
  );

/** A plate may be typed in small letters. */
export function searchCondition(keyword: string): { truckNumber?: string; userName?: string } {
  const truckNumber = [keyword, keyword.toUpperCase()].find(isValidPlateNumber);
  if (truckNumber) return { truckNumber };
  return keyword ? { userName: keyword } : {};
}
