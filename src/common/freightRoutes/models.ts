import { flag, type Infer, id, model, text } from '#common/models/model.ts';

/** A freight route that passes near the site. Its figures are texts to show as they are. */
export const NearbyRoute = model('NearbyRoute', {
  routeId: id,
  /** Under which its trajectory, its trucks and its cooperations are known. */
  pid: id,
  fromToArea: text,
  /** Where it begins and ends, joined by "---". */
  routeAddress: text,
  distance: text,
  /** The label of a `DeliveryType`, from services that name it so. */
  deliveryType: text,
  /** See `PeripheralSite`: what the site is to this route. */
  cooperativeType: text,
  isCooperative: flag,
  /** The figures below may be shown. */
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

/** In which way routes are under way; the order of the tabs. */
export const deliveryTypes = [
  { value: 'afoot', label: '正在发货' },
  { value: 'soon', label: '即将发货' },
  { value: 'history', label: '历史发货' },
] as const;
export type DeliveryType = (typeof deliveryTypes)[number]['value'];

/** In whose list it stands: the services name that in two ways. */
export const deliveryTypeOf = ({ deliveryType: name }: NearbyRoute): DeliveryType =>
  deliveryTypes.find(({ value, label }) => name === value || name === label)?.value ?? 'history';
