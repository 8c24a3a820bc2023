import type { NearbyRoute } from './models.ts';

export interface RouteFigure {
  label: string;
  value: string;
}

/**
 * Returns what a route transports and has used, for rows of two. The most important figures come first. Show
 * them only if `showFlag` is true.
 */
export const routeFigures = (route: NearbyRoute): RouteFigure[] => [
  { label: '生产资料预估总额', value: route.estimateAmount ?? '0' },
  { label: '剩余金额', value: route.remainAmount ?? '0' },
  { label: '正承运车辆', value: route.truckCnt ?? '' },
  { label: '剩余车辆', value: route.truckRemainCnt ?? '0' },
  { label: '预计加油总量', value: route.estimateOilAmount ?? '0' },
  { label: '预计加气总量', value: route.estimateLngAmount ?? '0' },
  { label: '已承运油车', value: route.truckOilUsedCnt ?? '0' },
  { label: '已承运LNG车', value: route.truckLngUsedCnt ?? '0' },
  { label: '已核销油量', value: route.usedOilAmount ?? '0' },
  { label: '已核销气量', value: route.usedLngAmount ?? '0' },
];
