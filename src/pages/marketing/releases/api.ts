import { DomainName } from '#common/environment.ts';
import { integer, orEmpty, required } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import { checkNotListed } from '#common/request/checkListed.ts';
import { fetchAndCheck } from '#common/request/fetchAndCheck.ts';
import { path } from '#common/request/HttpClient.ts';
import {
  deleteRequest,
  ensureOnline,
  getRequest,
  noResponseCode,
  postChange,
  postRequest,
  putRequest,
} from '#common/request/request.ts';
import { dateTimeText } from '#kv_component_library/dateTime.ts';
import { createBusyGuard } from '#kv_component_library/state/createBusyGuard.ts';
import type { PageParams } from '#kv_component_library/state/PagedListController.ts';
import { ownSiteId } from '#pages/site/api.ts';
import type { PromotionPeriod } from '../showPromotionPeriodPicker.tsx';
import {
  isRunning,
  MarketingReleaseRecord,
  SitePromoteConfig,
  type SitePromoteSeat,
  VicinityRouteTrucks,
} from './models.ts';

const service = DomainName.bffCenter;

/** Returns the length of a period in seconds. */
export const countDownPromotionPeriod = ({ days, endDate }: PromotionPeriod) =>
  postRequest(
    '/gas-station-bff/api/site/count-down',
    endDate ? { endTime: dateTimeText(endDate) } : { days: String(days) },
    { service, data: required(integer) },
  );

export const fetchSitePromoteConfigs = () =>
  getRequest(
    path`/gas-station-bff/api/site/site-goods-sku-bargain-prices/${ownSiteId()}/site-promote-configs`,
    { service, query: { siteId: ownSiteId() }, data: orEmpty(SitePromoteConfig) },
  );

export const fetchVicinityRouteTrucks = (radius: string) =>
  getRequest(
    path`/gas-station-bff/api/site/site-goods-sku-bargain-prices/${ownSiteId()}/vicinity-route-transport-truck/${radius}`,
    { service, data: orEmpty(VicinityRouteTrucks) },
  );

/** Fetches the advertisements, the newest first. */
export const queryReleases = ({ pageNum, pageSize }: PageParams) =>
  getRequest(path`/gas-station-bff/api/site/site-goods-sku-bargain-prices/sites/${ownSiteId()}`, {
    service,
    query: { pageNum, pageSize, siteId: ownSiteId() },
    // The service returns only the entries.
    data: { read: (list) => pageOf(MarketingReleaseRecord).read({ list }) },
  });

/** Maximum number of characters that drivers see. */
export const maxContent = 100;

/**
 * Prevents overlapping changes to advertisements, on whatever page they start. A new advertisement may
 * replace the current one and keep its id, so a late request to end the old one would end the new one.
 */
export const changeReleases = createBusyGuard();

export interface Release {
  description: string;
  /** The selected period, and when the user has selected it. */
  choice: PromotionPeriod;
  chosenAt: Date;
  /** The drivers who receive the advertisement; null if it is only shown at the site. */
  promotion: { seat: SitePromoteSeat; radius: string; trucks: VicinityRouteTrucks } | null;
}

/** The latest attempt to publish, with the advertisements that existed before it. Kept until its outcome is known. */
let attempt: { releaseKey: string; earlierReleases: Set<string> } | undefined;

/**
 * Publishes an advertisement. There can be only one, so if there is another, the service returns the code
 * "edit" with the id of the advertisement to replace.
 */
export async function publishMarketingRelease(release: Release, replacedId?: string) {
  if (!(await ensureOnline())) return null;
  const { description, choice, chosenAt, promotion } = release;
  const releaseKey = JSON.stringify([ownSiteId(), description, choice, promotion?.radius]);
  if (attempt?.releaseKey !== releaseKey) {
    // An equal advertisement may already exist, so remember the existing ones.
    const before = await fetchNewestReleases();
    if (!before?.ok) return before;
    attempt = { releaseKey, earlierReleases: new Set(before.data.list.map(contentOf)) };
  }
  const { earlierReleases } = attempt;
  const response = await postChange(
    '/gas-station-bff/api/site/site-goods-sku-bargain-prices',
    {
      routesPromotionFlag: promotion !== null,
      description,
      siteId: ownSiteId(),
      ...(choice.days && { days: choice.days }),
      siteBargainEndTime: dateTimeText(choice.endDate ?? chosenAt),
      ...(promotion && {
        sitePromoteSeatId: promotion.seat.id,
        promoteRadius: promotion.radius,
        ...promotion.trucks,
      }),
      ...(replacedId && { id: replacedId }),
    },
    {
      service,
      invalidates: 'offer',
      checkApplied: fetchAndCheck(fetchNewestReleases, ({ list }) =>
        list.some(
          (record) =>
            isRunning(record) &&
            record.description === description &&
            !earlierReleases.has(contentOf(record)),
        ),
      ),
    },
  );
  if (response?.code !== noResponseCode) attempt = undefined;
  return response;
}

const fetchNewestReleases = () => queryReleases({ pageNum: 1, pageSize: 10 });

const contentOf = ({ remainingTime, ...record }: MarketingReleaseRecord) => JSON.stringify(record);

export const endMarketingRelease = (id: string | null) =>
  putRequest(
    path`/site/api/site-goods-sku-bargain-prices/${id}/invalid`,
    { id },
    {
      service: DomainName.marketCenter,
      invalidates: 'offer',
      checkApplied: checkNotListed(queryReleases, (record) => record.id === id && isRunning(record)),
    },
  );

export const deleteMarketingRelease = (id: string | null) =>
  deleteRequest(
    path`/site/api/site-goods-sku-bargain-prices/${id}`,
    { id },
    {
      service: DomainName.marketCenter,
      invalidates: 'offer',
      checkApplied: checkNotListed(queryReleases, (record) => record.id === id),
    },
  );
