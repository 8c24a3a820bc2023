import type { SiteGoodsSku } from '../areas/siteGoods.ts';

/** Creates a site as others see it. `priceOf` returns undefined for goods that it doesn't sell. */
export const neighbour = (
  id: string,
  name: string,
  [lon, lat]: readonly [number, number],
  priceOf: (sku: SiteGoodsSku) => number | undefined,
  /** Advertising text for drivers. */
  bargainDescription = '',
) => ({ id, siteId: id, name, siteName: name, lat, lon, bargainDescription, priceOf });

/** Winter diesel is more expensive at all sites. */
const prices =
  (diesel?: number, gas?: number) =>
  ({ categoryCode, skuName }: SiteGoodsSku) =>
    categoryCode === 'LNG' ? gas : diesel && (skuName === '0#' ? diesel : Math.round(diesel * 107) / 100);

/** Other sites around 西安, located at the roads of the map. */
// biome-ignore format: a site a line
export const neighbours = [
  neighbour('9000000000000000001', '丈八东路加油站', [108.935, 34.2052], prices(6.92)),
  neighbour('9000000000000000002', '三桥综合能源站', [108.8205, 34.2842], prices(6.79, 4.92)),
  neighbour('9000000000000000003', '郭杜加油站', [108.871, 34.1572], prices(6.86)),
  neighbour('9000000000000000004', '纺织城油气合建站', [109.0655, 34.2585], prices(6.99, 5.05)),
  neighbour('9000000000000000005', '西安国际港务区重卡能源综合服务站', [109.066, 34.395], prices(6.7, 4.76), '满300升减30元'),
  neighbour('9000000000000000006', '世纪大道能源站', [108.745, 34.314], prices(6.83, 4.88)),
  neighbour('9000000000000000007', '引镇物流基地加油站', [109.052, 34.09], prices(6.72, undefined), '加油送尿素一桶'),
  neighbour('9000000000000000008', '空港油气站', [108.757, 34.436], prices(7.02, 5.1)),
  neighbour('9000000000000000009', '泾渭物流园能源站', [109.012, 34.462], prices(6.75, 4.8)),
  neighbour('9000000000000000010', '草堂LNG加注站', [108.706, 34.108], prices(undefined, 4.72)),
  neighbour('9000000000000000011', '新丰加油站', [109.262, 34.418], prices(6.9)),
  neighbour('9000000000000000012', '永乐LNG加注站', [108.978, 34.515], prices(undefined, 4.69), '夜间加注每公斤减0.1元'),
  neighbour('9000000000000000013', '蓝田服务区加油站', [109.3, 34.104], prices(7.12)),
  neighbour('9000000000000000014', '兴平服务区能源站', [108.482, 34.336], prices(7.15, 5.2)),
  neighbour('9000000000000000015', '三原服务区加油站', [108.976, 34.625], prices(7.1, 5.15)),
  neighbour('9000000000000000016', '航空城加油站', [109.2255, 34.655], prices(6.95)),
];
