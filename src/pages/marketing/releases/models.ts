import {
  anything,
  type Codec,
  flag,
  type Infer,
  id,
  model,
  nullable,
  number,
  text,
  textOrEmpty,
} from '#common/models/model.ts';

/** The site's quota for promotions. Each advertisement that is sent to drivers uses one seat. */
export const SitePromoteSeat = model('SitePromoteSeat', {
  id,
  promoteSeat: number,
  usedSeat: number,
  /** Seconds until the seats expire. */
  remainingTime: number,
});
export type SitePromoteSeat = Infer<typeof SitePromoteSeat>;

export const SitePromoteConfig = model('SitePromoteConfig', {
  /** Null if the site has no seats or they have expired. */
  sitePromoteSeatRspDTO: nullable(SitePromoteSeat),
  /** Whether the site already cooperates with a route. */
  exitSiteCooperative: flag,
});

/** Accepts any value that can be shown as text. */
const shownAsSent: Codec<unknown> = { read: (value) => (text.read(value) === null ? null : value) };

/** The vehicles on the routes around the site. This data is sent back unchanged with an advertisement. */
export const VicinityRouteTrucks = model('VicinityRouteTrucks', {
  truckIds: anything,
  userIds: anything,
  vehicleCount: shownAsSent,
});
export type VicinityRouteTrucks = Infer<typeof VicinityRouteTrucks>;

/** An advertisement of the site. */
export const MarketingReleaseRecord = model('MarketingReleaseRecord', {
  id,
  createTime: text,
  description: textOrEmpty,
  /** "EFFECTIVE" or "COMPLETE". */
  state: text,
  siteBargainEndTime: text,
  /** In seconds. */
  remainingTime: number,
  /** In metres. Missing if the advertisement wasn't sent to drivers. */
  promoteRadius: number,
  /** Number of vehicles that have received it. */
  vehicleCount: number,
});
export type MarketingReleaseRecord = Infer<typeof MarketingReleaseRecord>;

export const isRunning = ({ state }: MarketingReleaseRecord) => state === 'EFFECTIVE';
export const hasEnded = ({ state }: MarketingReleaseRecord) => state === 'COMPLETE';
