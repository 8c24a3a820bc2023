import { expect, test } from 'vitest';
import { findRoom } from './findRoom.ts';

const label = (name: string, left: number, top: number, isFixed = false) => ({
  name,
  left,
  top,
  width: 60,
  height: 20,
  isFixed,
});

test.each([
  ['side by side, all stand', [label('a', 0, 0), label('b', 64, 0), label('c', 0, 24)], 'a b c'],
  ['of two in one place the first stands', [label('a', 0, 0), label('b', 50, 10)], 'a'],
  [
    'a label in the way of one that gave way itself stands',
    [label('a', 0, 0), label('b', 50, 0), label('c', 100, 0)],
    'a c',
  ],
  ['all make room for a fixed one', [label('a', 0, 0), label('own', 30, 10, true)], 'own'],
  [
    'fixed ones stand even on each other',
    [label('own', 0, 0, true), label('truck', 5, 0, true)],
    'own truck',
  ],
])('%s', (_, labels, standing) => {
  expect(
    [...findRoom(labels)]
      .map(({ name }) => name)
      .sort()
      .join(' '),
  ).toBe(standing);
});
