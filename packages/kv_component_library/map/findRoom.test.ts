import { expect, test } from 'vitest';
import { findCoveredEnds, findRoom } from './findRoom.ts';

const map = { x: 300, y: 200 };
/** Across the map's upper edge, and a button at its right one. */
const covers = [
  { left: 0, top: 0, width: 300, height: 50 },
  { left: 260, top: 100, width: 40, height: 90 },
];

const label = (name: string, left: number, top: number, isFixed = false) => ({
  name,
  left,
  top,
  width: 60,
  height: 20,
  isFixed,
});

test.each([
  ['side by side, all stand', [label('a', 10, 60), label('b', 74, 60), label('c', 10, 84)], 'a b c'],
  ['of two in one place the first stands', [label('a', 10, 60), label('b', 60, 70)], 'a'],
  [
    'a label in the way of one that gave way itself stands',
    [label('a', 10, 60), label('b', 60, 60), label('c', 110, 60)],
    'a c',
  ],
  ['all make room for a fixed one', [label('a', 10, 60), label('own', 40, 70, true)], 'own'],
  [
    'fixed ones stand even on each other',
    [label('own', 10, 0, true), label('truck', 15, 0, true)],
    'own truck',
  ],
  [
    'none stands half off the map, or under what lies on it',
    [
      label('left', -1, 60),
      label('low', 10, 181),
      label('high', 10, 40),
      label('aside', 210, 120),
      label('a', 10, 60),
      label('beyond', 310, 60),
    ],
    'a beyond',
  ],
])('%s', (_, labels, standing) => {
  expect(
    [...findRoom(labels, map, covers)]
      .map(({ name }) => name)
      .sort()
      .join(' '),
  ).toBe(standing);
});

test('what lies across the map covers its end, a button beside it does not', () => {
  expect(findCoveredEnds(map, covers)).toEqual({ above: 50, below: 0 });
});
