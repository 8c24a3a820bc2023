import { expect, test } from 'vitest';
import { findRegions, type Region, type RegionSelection, toSelection } from './regions.ts';

const region = (id: string, name: string, ...parts: Region[]): Region => ({ id, name, parts });
const provinces = [
  region('50', '重庆市', region('5001', '市辖区', region('500103', '渝中区')), region('5002', '县')),
  region('61', '陕西省', region('6101', '西安市', region('610103', '碑林区')), region('6103', '宝鸡市')),
];

test.each<[string, Partial<RegionSelection>, string]>([
  [
    'finds a municipality as its own city',
    { provinceName: '重庆市', cityName: '重庆市' },
    '50 重庆市 5001 重庆市',
  ],
  [
    'finds the counties of a municipality by their code',
    { provinceCode: '50', cityCode: '5002' },
    '50 重庆市 5002 重庆市',
  ],
  [
    'finds a district',
    { provinceName: '重庆市', cityName: '市辖区', areaName: '渝中区' },
    '50 重庆市 5001 重庆市 500103 渝中区',
  ],
  ['prefers a code to a name', { provinceName: '重庆市', provinceCode: '61' }, '61 陕西省'],
  [
    'finds only the province for an unknown city',
    { provinceName: '陕西省', cityName: '重庆市', areaName: '碑林区' },
    '61 陕西省',
  ],
  ['finds nothing for an unknown province', { provinceName: '', cityName: '西安市' }, ''],
])('%s', (_, selection, found) => {
  expect(
    Object.values(toSelection(findRegions(provinces, selection)))
      .join(' ')
      .trim(),
  ).toBe(found);
});
