import { expect, test } from 'vitest';
import { findCoveredEnds, findRoom } from './findRoom.ts';

const label = (name: string, left: number, top: number) => ({
  name,
  place: { left: left + 30, top: top + 30, width: 0, height: 0 },
  parts: [{ left, top, width: 60, height: 20 }],
  isFixed: false,
});

/** Its name stands below its place. */
const own = {
  name: 'own',
  parts: [
    { left: 40, top: 70, width: 60, height: 20 },
    { left: 60, top: 105, width: 20, height: 10 },
  ],
  isFixed: true,
};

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
    [label('a', 10, 60), own, label('b', 80, 75)],
    'a own',
  ],
  [
    'a fixed one keeps all its parts free, and hides no place of what stands',
    [own, label('over its name', 10, 90), label('beside its name', 80, 90), label('place behind it', 40, 45)],
    'own beside its name',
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
