import { type Infer, integer, listOf, model, number, required, textOrEmpty } from '#common/models/model.ts';

const pledgeFields = { pledgeBalance: number, pledgeWaybillCount: integer };

export const PledgeWaybill = model('PledgeWaybill', {
  carrierName: textOrEmpty,
  carrierPhone: textOrEmpty,
  estimateWaybillFee: number,
  pledgeBalance: number,
});
export type PledgeWaybill = Infer<typeof PledgeWaybill>;

export const PledgeTruck = model('PledgeTruck', {
  ...pledgeFields,
  truckNumber: textOrEmpty,
  estimateWaybillFee: number,
  pledgeWaybillList: listOf(PledgeWaybill),
});
export type PledgeTruck = Infer<typeof PledgeTruck>;

export const PledgeRoute = model('PledgeRoute', {
  ...pledgeFields,
  routeId: textOrEmpty,
  routeName: textOrEmpty,
  /** "" if there is no shipper. */
  shipperId: textOrEmpty,
  shipperName: textOrEmpty,
  shipperPhone: textOrEmpty,
  /** Distance from the site in km; null if the route is far away. */
  distance: number,
  estimateWaybillFee: number,
  estimationVolume: number,
  carrierTruckCount: integer,
  truckNeed: integer,
  truckList: listOf(PledgeTruck),
});
export type PledgeRoute = Infer<typeof PledgeRoute>;

/** Transports near the site for which the site may pay freight in advance. */
export const PledgeRouteSummary = model('PledgeRouteSummary', {
  ...pledgeFields,
  carrierTruckCount: integer,
  routeList: required(listOf(PledgeRoute)),
});
export type PledgeRouteSummary = Infer<typeof PledgeRouteSummary>;
