/*
 * Checks how chosen specification values are stored, found again and turned into a catalogue
 * request, using one specification with a free value and one without.
 */
import { expect, test } from 'vitest';
import type { SpecificationArgument } from './models.ts';
import { catalogueRequest, chosenOf, findUnfilledSpecification, withValue } from './specifications.ts';

const value = (id: string, text: string, otherFlag = false) => ({
  id,
  specificationId: 'volume',
  arguments: text,
  otherFlag,
});
const small = value('v1', '1L');
const other = value('v9', '其他', true);
const volume = { specificationName: '容量', specificationArgRspDTOList: [small, other] };
const grade = {
  specificationName: '粘度',
  specificationArgRspDTOList: [{ ...value('g1', '15W-40'), specificationId: 'grade' }],
};
/**
 * Starts with a value for the grade and then applies the given values for the volume in turn.
 * Choosing "3L" and then 1L must leave 1L alone, with the grade untouched in first place.
 */
const choose = (...values: [SpecificationArgument, string?][]) =>
  values.reduce(
    (chosen, [argument, typed]) => withValue(chosen, volume, argument, typed),
    withValue([], grade, grade.specificationArgRspDTOList[0] as SpecificationArgument),
  );

test.each([
  ['a value from the catalogue', choose([other, '3L'], [small]), 'v1', '1L', '1L', undefined],
  ['a typed value', choose([small], [other, '3L']), 'v9', '3L', '其他', undefined],
  ['a value that is still to be typed', choose([small], [other]), 'v9', '', '其他', volume],
])('stores one value for each specification: %s', (_, skuData, id, text, argumentValue, untyped) => {
  expect(skuData).toEqual([
    { skuArgsId: 'g1', skuArgsName: '粘度', skuArgsValue: '15W-40', specificationId: 'grade' },
    { skuArgsId: id, skuArgsName: '容量', skuArgsValue: text, specificationId: 'volume' },
  ]);
  expect(chosenOf(volume, skuData)).toMatchObject({ text, argument: { id } });
  // Compares by identity: the result is the specification object itself, or undefined if nothing
  // is left to fill in.
  expect(findUnfilledSpecification([volume, grade], skuData)).toBe(untyped);
  // The request follows the order of the specifications, not that of the stored values. For a
  // typed "3L" it contains the catalogue's "其他".
  expect(catalogueRequest([volume, grade], skuData)).toEqual([
    { skuArgsId: id, skuArgsName: '容量', skuArgsValue: argumentValue },
    { skuArgsId: 'g1', skuArgsName: '粘度', skuArgsValue: '15W-40' },
  ]);
});
