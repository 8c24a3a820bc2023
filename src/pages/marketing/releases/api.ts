import { DomainName } from '#common/environment.ts';
import { integer, orEmpty, required } from '#common/models/model.ts';
import { pageOf } from '#common/models/pageOf.ts';
import type { IsDone } from '#common/request/findOut.ts';
import { path } from '#common/request/HttpClient.ts';
import { isListed } from '#common/request/isListed.ts';
import {
  canSend,
  deleteRequest,
  getRequest,
  lostCode,
  postRequest,
  putRequest,
  submitRequest,
} from '#common/request/request.ts';
import { toldBy } from '#common/request/toldBy.ts';
import { timeText } from '#kv_component_library/dateTime.ts';
import { oneAtATime } from '#kv_component_library/state/oneAtATime.ts';
import type { PageQuery } from '#kv_component_library/state/PagedListController.ts';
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

/** How many seconds a period has. */
export const countDownPromotionPeriod = ({ days, endDate }: PromotionPeriod) =>
  postRequest(
    '/gas-station-bff/api/site/count-down',
    endDate ? { endTime: timeText(endDate) } : { days: String(days) },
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

/** The newest first. */
export const queryReleases = ({ pageNum, pageSize }: PageQuery) =>
  getRequest(path`/gas-station-bff/api/site/site-goods-sku-bargain-prices/sites/${ownSiteId()}`, {
    service,
    query: { pageNum, pageSize, siteId: ownSiteId() },
    // The service sends just the entries.
    data: { read: (list) => pageOf(MarketingReleaseRecord).read({ list }) },
  });

/** How many characters drivers get to read. */
export const maxContent = 100;

/**
 * For all that changes them, whatever page the user is on by then. A new one can take the place of the running one
 * under its id: to end that late would end the new one.
 */
export const changeReleases = oneAtATime();

export interface Release {
  description: string;
  /** How long it runs, and when that was chosen. */
  choice: PromotionPeriod;
  chosenAt: Date;
  /** To whom it is sent; null for a release that drivers only find at the site. */
  promotion: { seat: SitePromoteSeat; radius: string; trucks: VicinityRouteTrucks } | null;
}

/** The last try, and what was there before it: kept until somebody knows how it has ended. */
let attempt: { wanted: string; known: Set<string> } | undefined;

/** One runs at a time: the code "edit" then comes with the id of the one to replace. */
export async function publishMarketingRelease(release: Release, replacedId?: string) {
  if (!(await canSend())) return null;
  const { description, choice, chosenAt, promotion } = release;
  const wanted = JSON.stringify([ownSiteId(), description, choice, promotion?.radius]);
  if (attempt?.wanted !== wanted) {
    // The same may be running already.
    const before = await fetchNewestReleases();
    if (!before?.ok) return before;
    attempt = { wanted, known: new Set(before.data.list.map(contentOf)) };
  }
  const { known } = attempt;
  const answer = await submitRequest(
    '/gas-station-bff/api/site/site-goods-sku-bargain-prices',
    {
      routesPromotionFlag: promotion !== null,
      description,
      siteId: ownSiteId(),
      ...(choice.days && { days: choice.days }),
      siteBargainEndTime: timeText(choice.endDate ?? chosenAt),
      ...(promotion && {
        sitePromoteSeatId: promotion.seat.id,
        promoteRadius: promotion.radius,
        ...promotion.trucks,
      }),
      ...(replacedId && { id: replacedId }),
    },
    {
      service,
      changes: 'offer',
      isDone: toldBy(fetchNewestReleases, ({ list }) =>
        list.some(
          (record) =>
            isRunning(record) && record.description === description && !known.has(contentOf(record)),
        ),
      ),
    },
  );
  if (answer?.code !== lostCode) attempt = undefined;
  return answer;
}

const fetchNewestReleases = () => queryReleases({ pageNum: 1, pageSize: 10 });

const contentOf = ({ remainingTime, ...record }: MarketingReleaseRecord) => JSON.stringify(record);

export const endMarketingRelease = (id: string | null) =>
  putRequest(
    path`/site/api/site-goods-sku-bargain-prices/${id}/invalid`,
    { id },
    {
      service: DomainName.marketCenter,
      changes: 'offer',
      isDone: noneIsListed((record) => record.id === id && isRunning(record)),
    },
  );

export const deleteMarketingRelease = (id: string | null) =>
  deleteRequest(
    path`/site/api/site-goods-sku-bargain-prices/${id}`,
    { id },
    {
      service: DomainName.marketCenter,
      changes: 'offer',
      isDone: noneIsListed((record) => record.id === id),
    },
  );

const noneIsListed =
  (isMeant: (record: MarketingReleaseRecord) => boolean): IsDone =>
  async () => {
    const found = await isListed(queryReleases, isMeant);
    return found === null ? null : !found;
  };
