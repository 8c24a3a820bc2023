/*
 * Opens the region sheet with different starting values and depths, and shows a `RegionPicker` on
 * the page whose selection is kept in state.
 */
import { useState } from 'react';
import { type RegionNames, RegionPicker } from '#common/regions/RegionPicker.tsx';
import { showRegionSheet } from '#common/regions/showRegionSheet.tsx';
import type { Samples } from '../groupPage.tsx';

export const title = '地区';

export const samples: Samples = {
  省市: (page) => showRegionSheet(page),
  宝鸡市: (page) => showRegionSheet(page, { provinceName: '陕西省', cityName: '宝鸡市' }),
  北京市: (page) => showRegionSheet(page, { provinceName: '北京市', cityName: '北京市' }),
  // Identifies the city by its code and gives no city name, unlike the two samples above.
  深圳市: (page) => showRegionSheet(page, { cityCode: '4403', provinceName: '广东省' }),
  省市区: (page) => showRegionSheet(page, {}, { depth: 'area' }),
};

export default function Regions() {
  const [names, setNames] = useState<RegionNames>({ province: '北京市', city: '北京市', area: '朝阳区' });
  return <RegionPicker value={names} onChange={setNames} />;
}
