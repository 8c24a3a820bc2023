/*
 * Decides which trucks an advertisement reaches and whether a site may send it. The app first asks
 * for the seat, then for the trucks within a radius, and sends both back with its request.
 * `checkedPromotion` works out the trucks again with `trucksWithin` and compares them before it
 * returns the promotion. This relies on `seat` and `trucks`, which are created once and keep their
 * ids while the backend runs.
 */
import { ApiError } from '../ApiError.ts';
import type { Platform } from '../createPlatform.ts';
import { newId } from '../newId.ts';
import type { Fields } from '../services.ts';
import { day, secondsTo, timestamp } from '../timestamp.ts';
import { routes } from './routes.ts';
import { type Site, sites } from './sites.ts';

/**
 * Texts, because the radius arrives as a part of the path. `trucksWithin` converts other values
 * before it compares them.
 */
const radii = ['5000', '10000', '15000', '20000', '25000'];

/** The receivers of an advertisement. */
export const noPromotion = {
  routesPromotionFlag: false,
  sitePromoteSeatId: null as string | null,
  /** In metres. */
  promoteRadius: null as string | null,
  truckIds: null as string | null,
  userIds: null as string | null,
  vehicleCount: '0',
};

/** Seats, with which a site can send an advertisement to the trucks around it. */
export function promotionSeats({ bff, use }: Platform) {
  const { ownSite, station } = use(sites);
  const { cooperationOf, vicinityFigures } = use(routes);

  /** Only the demo site has seats. */
  const seat = {
    id: newId(),
    siteId: station.id,
    promoteSeat: 5,
    usedSeat: 2,
    seatBasicPrice: 0,
    truckPromotePrice: 0,
    startTime: timestamp(new Date(Date.now() - 18 * day)),
    endTime: timestamp(new Date(Date.now() + 12 * day)),
    state: 'EFFECTIVE',
  };
  // Evaluated on each call, so the seat stops being usable as soon as its end time has passed,
  // without a restart.
  const usableSeat = (siteId: string) =>
    seat.siteId === siteId && secondsTo(seat.endTime) > 0 ? seat : undefined;

  /** Trucks on the routes, the nearest first. */
  const trucks = Array.from({ length: 2000 }, () => ({ id: newId(), driver: newId() }));

  // Takes the first trucks of the list, so a greater count contains all trucks of a smaller one.
  // If `truckCnt` is 3, the result has the first three ids. `vehicleCount` is the length of the
  // found list, so it agrees with the ids even if `truckCnt` exceeds the 2000 trucks.
  function trucksWithin(site: Site, radius: unknown) {
    if (!radii.includes(String(radius))) throw new ApiError('推广范围不正确');
    const { truckCnt } = vicinityFigures({ lon: site.siteLon, lat: site.siteLat, radius });
    const found = trucks.slice(0, Number(truckCnt));
    return {
      truckIds: found.map(({ id }) => id).join(','),
      userIds: found.map(({ driver }) => driver).join(','),
      vehicleCount: String(found.length),
    };
  }

  const path = '/gas-station-bff/api/site/site-goods-sku-bargain-prices/:siteId';

  bff.get(`${path}/site-promote-configs`, ({ account, params }) => {
    const { id } = ownSite(account, params.siteId);
    // Undefined for a site without a usable seat. The response then has no seat, but still tells
    // whether the site cooperates.
    const usable = usableSeat(id);
    return {
      sitePromoteSeatRspDTO: usable && { ...usable, remainingTime: String(secondsTo(usable.endTime)) },
      exitSiteCooperative: cooperationOf(id) !== undefined,
    };
  });

  bff.get(`${path}/vicinity-route-transport-truck/:radius`, ({ account, params }) =>
    trucksWithin(ownSite(account, params.siteId), params.radius),
  );

  // Fields that `reached` leaves out keep the values of `noPromotion`, so the ids are null and the
  // count is '0'.
  const promotionOf = (promoteRadius: string, reached: Partial<typeof noPromotion>) => ({
    ...noPromotion,
    routesPromotionFlag: true,
    sitePromoteSeatId: seat.id,
    promoteRadius,
    ...reached,
  });

  return {
    seat,
    promotionOf,

    /** Returns the promotion that a site requests, or throws if it isn't allowed. */
    checkedPromotion(site: Site, body: Fields) {
      const usable = usableSeat(site.id);
      if (!usable || usable.id !== body.sitePromoteSeatId) throw new ApiError('推广席位已过期，请重新选择');
      // With 2 of 5 seats in use, a request passes. It is refused once `usedSeat` reaches 5.
      if (usable.usedSeat >= usable.promoteSeat) throw new ApiError('推广席位已用完');
      const radius = String(body.promoteRadius);
      const reached = trucksWithin(site, radius);
      const { truckIds, userIds, vehicleCount } = reached;
      // The lists are compared as whole texts, so the ids must come back in the same order with
      // the same commas. The count must be text as well: the number 3 doesn't equal '3'.
      if (body.truckIds !== truckIds || body.userIds !== userIds || body.vehicleCount !== vehicleCount) {
        throw new ApiError('车辆与推广范围不符，请重新选择推广范围');
      }
      return promotionOf(radius, reached);
    },
  };
}
