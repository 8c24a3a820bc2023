import { flag, type Infer, id, model, text } from '#common/models/model.ts';

/** A freight route that passes near the site. Its figures are texts that are shown unchanged. */
export const NearbyRoute = model('NearbyRoute', {
  routeId: id,
  /** Identifies the route in requests for its trajectory, its trucks and its cooperations. */
  pid: id,
  fromToArea: text,
  /** Start and end of the route, separated by "---". */
  routeAddress: text,
  distance: text,
  /** The label of a `DeliveryType`. Some services send it instead of the value. */
  deliveryType: text,
  /** How the site cooperates on this route. See `PeripheralSite`. */
  cooperativeType: text,
  isCooperative: flag,
  /** Whether the figures below may be shown. */
  showFlag: flag,
  estimateAmount: text,
  remainAmount: text,
  truckCnt: text,
  truckRemainCnt: text,
  estimateOilAmount: text,
  estimateLngAmount: text,
  truckOilUsedCnt: text,
  truckLngUsedCnt: text,
  usedOilAmount: text,
  usedLngAmount: text,
  deliveryPointCnt: text,
  truckNeed: text,
  estimateDistance: text,
  estimateOil: text,
  estimateLng: text,
});
export type NearbyRoute = Infer<typeof NearbyRoute>;

/** States of the deliveries on a route, in the order of the tabs. */
export const deliveryTypes = [
  { value: 'afoot', label: '正在发货' },
  { value: 'soon', label: '即将发货' },
  { value: 'history', label: '历史发货' },
] as const;
export type DeliveryType = (typeof deliveryTypes)[number]['value'];

/** Returns the delivery type of a route. Some services send its value, others its label. */
export const deliveryTypeOf = ({ deliveryType: name }: NearbyRoute): DeliveryType =>
  deliveryTypes.find(({ value, label }) => name === value || name === label)?.value ?? 'history';
