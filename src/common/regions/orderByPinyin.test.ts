import { expect, test } from 'vitest';
import { orderByPinyin } from './orderByPinyin.ts';

test('sorts regions by pinyin, with a letter for the first of each', () => {
  const names = ['重庆市', '厦门市', '安康市', '长沙市', '西安市', '六安市', '阿里地区', '乐山市', '咸阳市'];
  const rows = orderByPinyin(names.map((name) => ({ id: name, name, parts: [] })));
  expect(rows.map(({ letter, region }) => letter + region.name)).toEqual([
    'A阿里地区',
    '安康市',
    'C长沙市',
    '重庆市',
    'L乐山市',
    '六安市',
    'X西安市',
    '厦门市',
    '咸阳市',
  ]);
});
