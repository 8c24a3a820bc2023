/*
 * Checks the conversion between the text in the form's first step and the values of the goods,
 * including the messages for invalid text and the suggested units.
 */
import { expect, test } from 'vitest';
import { MallGoodsSku } from '../shop/models.ts';
import { type BaseInfo, baseInfoOf, filterUnits, readBaseInfo, unknownUnit } from './baseInfo.ts';

const units = ['桶', '大桶', 'kg'];
/**
 * Valid as a whole, so a case below can replace single fields. The spaces around the name and the
 * leading zero of the stock show what is normalised.
 */
const typed: BaseInfo = {
  name: ' 柴机油 ',
  price: '398.50',
  startQuantity: '2',
  unit: '桶',
  hasOwnUnit: false,
  stock: '060',
};

test('shows saved values in the form as they were typed', () => {
  const read = readBaseInfo(typed, units);
  // A fault would leave the change empty, and the next expectation would fail.
  const change = 'change' in read ? read.change : {};
  expect(change).toMatchObject({ unitPrice: 398.5, startQuantity: 2, stock: 60, unitType: 'SYSTEM' });
  const goods = { ...MallGoodsSku.read({}), ...change };
  expect(baseInfoOf(goods)).toEqual({ ...typed, name: '柴机油', price: '398.5', stock: '60' });
});

// Cases with two faults check the order: the message for the earlier field wins. A decimal point
// needs a digit after it, so "0." is rejected like ".".
test.each<[Partial<BaseInfo>, string]>([
  [{ name: '  ', price: '' }, '商品名称不能为空'],
  [{ price: '', stock: '' }, '商品售价不能为空'],
  [{ price: '.' }, '请输入正确的商品售价'],
  [{ price: '0.' }, '请输入正确的商品售价'],
  [{ startQuantity: '' }, '起购件数不能为空'],
  [{ startQuantity: '00' }, '起购件数不能小于1'],
  [{ unit: ' ' }, '计量单位不能为空'],
  [{ unit: '公', stock: '' }, '剩余库存不能为空'],
  [{ unit: '公斤' }, unknownUnit],
  // Must match a whole unit.
  [{ unit: '大' }, unknownUnit],
])('rejects %o: %s', (change, fault) => {
  expect(readBaseInfo({ ...typed, ...change }, units)).toEqual({ fault });
});

// Known units are stored in the platform's spelling, so "KG" becomes "kg". The last case has no
// units loaded and keeps the typed text.
test.each<[string, boolean, string[], string, string]>([
  ['KG', false, units, 'kg', 'SYSTEM'],
  ['托盘', true, units, '托盘', 'CUSTOM'],
  ['托盘', false, [], '托盘', 'SYSTEM'],
])('saves the unit %s, custom: %s, known units: %j', (unit, hasOwnUnit, known, stored, unitType) => {
  expect(readBaseInfo({ ...typed, unit, hasOwnUnit }, known)).toMatchObject({
    change: { unit: stored, unitType },
  });
});

test.each([
  ['', []],
  ['桶', ['桶', '大桶']],
  ['K', ['kg']],
  ['箱', []],
])('suggests units for "%s"', (text, found) => {
  expect(filterUnits(text, units)).toEqual(found);
});
