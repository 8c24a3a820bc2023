import type { SiteGoodsSku } from '../areas/siteGoods.ts';

const neighbour = (
  number: number,
  name: string,
  [lon, lat]: readonly [number, number],
  diesel?: number,
  gas?: number,
  /** What it promises drivers besides. */
  bargain?: string,
) => ({
  id: `9${String(number).padStart(18, '0')}`,
  name,
  lat,
  lon,
  bargain,
  /** Undefined when it doesn't sell that. */
  priceOf({ categoryCode, skuName }: Pick<SiteGoodsSku, 'categoryCode' | 'skuName'>) {
    if (categoryCode === 'LNG') return gas;
    // Diesel for the winter costs more everywhere.
    return diesel && (skuName === '0#' ? diesel : Math.round(diesel * 107) / 100);
  },
});

/** Sites of others around 西安, where there are roads for them. */
export const neighbours = [
  neighbour(1, '丈八东路加油站', [108.935, 34.2052], 6.92),
  neighbour(2, '三桥综合能源站', [108.8205, 34.2842], 6.79, 4.92),
  neighbour(3, '郭杜加油站', [108.871, 34.1572], 6.86),
  neighbour(4, '纺织城油气合建站', [109.0655, 34.2585], 6.99, 5.05),
  neighbour(5, '西安国际港务区重卡能源综合服务站', [109.066, 34.395], 6.7, 4.76, '满300升减30元'),
  neighbour(6, '世纪大道能源站', [108.745, 34.314], 6.83, 4.88),
  neighbour(7, '引镇物流基地加油站', [109.052, 34.09], 6.72, undefined, '加油送尿素一桶'),
  neighbour(8, '空港油气站', [108.757, 34.436], 7.02, 5.1),
  neighbour(9, '泾渭物流园能源站', [109.012, 34.462], 6.75, 4.8),
  neighbour(10, '草堂LNG加注站', [108.706, 34.108], undefined, 4.72),
  neighbour(11, '新丰加油站', [109.262, 34.418], 6.9),
  neighbour(12, '永乐LNG加注站', [108.978, 34.515], undefined, 4.69, '夜间加注每公斤减0.1元'),
  neighbour(13, '蓝田服务区加油站', [109.3, 34.104], 7.12),
  neighbour(14, '兴平服务区能源站', [108.482, 34.336], 7.15, 5.2),
  neighbour(15, '三原服务区加油站', [108.976, 34.625], 7.1, 5.15),
  neighbour(16, '航空城加油站', [109.2255, 34.655], 6.95),
];
