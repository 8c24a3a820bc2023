import { expect, test } from 'vitest';
import { findCoveredEnds, findRoom } from './findRoom.ts';

const label = (name: string, left: number, top: number, isFixed = false) => ({
  name,
  left,
  top,
  width: 60,
  height: 20,
  isFixed,
  tail: 10,
});

test.each([
  ['side by side, all stand', [label('a', 10, 60), label('b', 70, 60), label('c', 10, 72)], 'a b c'],
  ['of two in one place the first stands', [label('a', 10, 60), label('b', 60, 70)], 'a'],
  [
    'a label in the way of one that gave way itself stands',
    [label('a', 10, 60), label('b', 60, 60), label('c', 110, 60)],
    'a c',
  ],
  [
    'a fixed one stands in any case, and only those after it give way',
    [label('a', 10, 60), label('own', 40, 70, true), label('b', 80, 75)],
    'a own',
  ],
  [
    'a fixed one keeps its whole room, and hides nothing of what stands',
    [
      label('own', 40, 70, true),
      label('on', 40, 88),
      label('below', 40, 90),
      label('above', 40, 42),
      label('beside', 100, 42),
    ],
    'own below beside',
  ],
])('%s', (_, labels, standing) => {
  expect([...findRoom(labels)].map(({ name }) => name).join(' ')).toBe(standing);
});

test('what lies across the map covers its end, a button beside it does not', () => {
  const covers = [
    { left: 0, top: 0, width: 300, height: 50 },
    { left: 260, top: 100, width: 40, height: 90 },
  ];
  expect(findCoveredEnds({ x: 300, y: 200 }, covers)).toEqual({ above: 50, below: 0 });
});
