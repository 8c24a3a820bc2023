import { DomainName } from '#common/environment.ts';
import { isValidPlateNumber } from '#common/format/validation.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { postToMessaging } from '#common/request/request.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { TruckOwnerItem } from './models.ts';

/**
 * Searches the people with whom the site may chat, by name or by the plate of their truck. Without a keyword,
 * returns all.
 */
export const searchSingleChatMembers = (keyword: string, query: PageParams) =>
  postToMessaging(
    '/vehicle-owner-bff/api/business-common/page/condition/single-chat-members',
    { ...query, condition: { sourceUserId: null, businessType: '1', ...searchCondition(keyword) } },
    { service: DomainName.bffCenter, data: pageOf(TruckOwnerItem) },
  );

/** Decides whether the keyword is a plate or a name. A plate may be typed in lowercase. */
export function searchCondition(keyword: string): { truckNumber?: string; userName?: string } {
  const truckNumber = [keyword, keyword.toUpperCase()].find(isValidPlateNumber);
  if (truckNumber) return { truckNumber };
  return keyword ? { userName: keyword } : {};
}
