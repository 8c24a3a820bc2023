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

/** What the site may spend on being promoted: each release that is sent to drivers takes one seat. */
export const SitePromoteSeat = model('SitePromoteSeat', {
  id,
  promoteSeat: number,
  usedSeat: number,
  /** Seconds until the seats lapse. */
  remainingTime: number,
});
export type SitePromoteSeat = Infer<typeof SitePromoteSeat>;

export const SitePromoteConfig = model('SitePromoteConfig', {
  /** Missing for a site without seats, or whose seats have lapsed. */
  sitePromoteSeatRspDTO: nullable(SitePromoteSeat),
  /** The site cooperates with a route already. */
  exitSiteCooperative: flag,
});

/** Of any kind that can be shown. */
const shownAsSent: Codec<unknown> = { read: (value) => (text.read(value) === null ? null : value) };

/** The vehicles on the routes around the site. A release takes them along as they came. */
export const VicinityRouteTrucks = model('VicinityRouteTrucks', {
  truckIds: anything,
  userIds: anything,
  vehicleCount: shownAsSent,
});
export type VicinityRouteTrucks = Infer<typeof VicinityRouteTrucks>;

/** What the site has announced. */
export const MarketingReleaseRecord = model('MarketingReleaseRecord', {
  id,
  createTime: text,
  description: textOrEmpty,
  /** "EFFECTIVE" or "COMPLETE" */
  state: text,
  siteBargainEndTime: text,
  /** Seconds. */
  remainingTime: number,
  /** In metres; missing when it wasn't sent to drivers. */
  promoteRadius: number,
  /** To how many vehicles it was sent. */
  vehicleCount: number,
});
export type MarketingReleaseRecord = Infer<typeof MarketingReleaseRecord>;

export const isRunning = ({ state }: MarketingReleaseRecord) => state === 'EFFECTIVE';
export const hasEnded = ({ state }: MarketingReleaseRecord) => state === 'COMPLETE';
