/*
 * Answers one request with the routes near a site and their totals. The data is built once from
 * the bottom up: waybills are summed for a truck, trucks for a route, and the routes left after
 * filtering for the answer.
 */
import { sumOf } from '../amounts.ts';
import type { Platform } from '../createPlatform.ts';
import { drivers } from '../drivers.ts';
import { newId } from '../newId.ts';
import { sites } from './sites.ts';

/**
 * A name must be spelled as in `drivers`, or the carrier has no phone number.
 */
const carriers = [
  ['马永强', '陕A2F903'],
  ['高海峰', '晋M58H07'],
  ['郭建军', '豫C71F95'],
  ['何志远', '甘L46D30'],
  ['孙鹏飞', '陕E2G118'],
] as const;

/** Transports near a site for which the site may pay freight in advance. */
export function waybills({ mall, use }: Platform) {
  const { ownSite } = use(sites);
  // Built outside the handler, so ids from one answer still work as filters in the next request.
  const routes = pledgeRoutes();

  mall.post('/site/api/condition/route/pledge-waybills', ({ account, body }) => {
    // Called only for its check; the routes are the same for each site.
    ownSite(account, body.siteId);
    // A missing or empty filter lets all routes through, and two filters must both match. The
    // totals below cover only the routes that are left.
    const routeList = routes.filter(
      ({ routeId, shipperId }) =>
        (!body.routeId || routeId === body.routeId) && (!body.shipperId || shipperId === body.shipperId),
    );
    return {
      carrierTruckCount: sumOf(routeList, 'carrierTruckCount'),
      pledgeBalance: sumOf(routeList, 'pledgeBalance'),
      pledgeWaybillCount: sumOf(routeList, 'pledgeWaybillCount'),
      routeList,
    };
  });
}

/** The numbers of a route are the totals of its trucks. */
function pledgeRoutes() {
  // One object for two routes, so both have the same `shipperId`. Filtering by it gives 4 trucks
  // with 8 waybills.
  const coal = { shipperId: newId(), shipperName: '陕西榆横煤业运销有限公司', shipperPhone: '13800000201' };
  const grain = { shipperId: newId(), shipperName: '关中粮油物流有限公司', shipperPhone: '13800000202' };
  const nobody = { shipperId: null, shipperName: null, shipperPhone: null };
  // The last argument has one number of waybills per truck: `[3, 1, 2]` means three trucks. An
  // empty list gives a route without trucks.
  return [
    route('榆林市榆阳区 → 西安市高陵区', coal, 3.2, [3, 1, 2]),
    route('西安市雁塔区 → 宝鸡市陈仓区', grain, 12.5, [1, 1]),
    route('榆林市神木市 → 渭南市临渭区', coal, 38, [2]),
    route('西安市未央区 → 兰州市城关区', nobody, 80, [1]),
    route('咸阳市三原县 → 西安市灞桥区', grain, null, []),
  ];
}

function route(
  routeName: string,
  shipper: Record<'shipperId' | 'shipperName' | 'shipperPhone', string | null>,
  distance: number | null,
  waybillsOfTrucks: number[],
) {
  const truckList = waybillsOfTrucks.map((amount, place) => {
    // Varies the carriers within a route: `[3, 1, 2]` takes the indexes 3, 2 and 4. The remainder
    // is always a valid index, so the fallback only satisfies the type checker.
    const [carrierName, truckNumber] = carriers[(place + amount) % carriers.length] ?? carriers[0];
    const carrierPhone = drivers.find(({ userName }) => userName === carrierName)?.userPhone;
    // The amounts grow with the index. Three waybills cost 4200, 4550.5 and 4901, so the truck's
    // total is 13651.5.
    const pledgeWaybillList = Array.from({ length: amount }, (_, number) => ({
      carrierName,
      carrierPhone,
      estimateWaybillFee: 4200 + 350.5 * number,
      pledgeBalance: 1260 + 105.5 * number,
    }));
    return {
      truckNumber,
      estimateWaybillFee: sumOf(pledgeWaybillList, 'estimateWaybillFee'),
      pledgeBalance: sumOf(pledgeWaybillList, 'pledgeBalance'),
      pledgeWaybillCount: amount,
      pledgeWaybillList,
    };
  });
  return {
    ...shipper,
    routeId: newId(),
    routeName,
    distance,
    estimationVolume: 640.5,
    estimateWaybillFee: sumOf(truckList, 'estimateWaybillFee'),
    pledgeBalance: sumOf(truckList, 'pledgeBalance'),
    pledgeWaybillCount: sumOf(truckList, 'pledgeWaybillCount'),
    carrierTruckCount: truckList.length,
    truckNeed: truckList.length + 4,
    truckList,
  };
}
