import { expect, test } from 'vitest';
import { findCoveredEnds, findVisibleLabels } from './findVisibleLabels.ts';

const label = (name: string, left: number, top: number) => ({
  name,
  place: { left: left + 30, top: top + 42, width: 0, height: 0 },
  parts: [{ left, top, width: 60, height: 32 }],
  isFixed: false,
});

/** A fixed label: a card above its point, and a name below. */
const own = {
  name: 'own',
  parts: [
    { left: 40, top: 70, width: 60, height: 32 },
    { left: 60, top: 120, width: 20, height: 16 },
  ],
  isFixed: true,
};

/** A panel, and a button next to the centre of the map. */
const covers = [
  { left: 0, top: 0, width: 300, height: 50 },
  { left: 260, top: 100, width: 40, height: 40 },
];

test.each([
  ['side by side, all stand', [label('a', 10, 60), label('b', 70, 60), label('c', 10, 84)], 'a b c'],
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
    [
      own,
      label('over its name', 10, 105),
      label('beside its name', 83, 105),
      label('place behind it', 40, 40),
    ],
    'own beside its name',
  ],
  [
    'all parts of a fixed one may reach over a rim, where no words stand',
    [own, label('below its card', 90, 94), label('below its name', 30, 128)],
    'own below its card below its name',
  ],
  [
    'none stands behind what covers the map',
    [label('panel', 10, 30), label('below the panel', 80, 42), label('button', 210, 100)],
    'below the panel',
  ],
])('%s', (_, labels, standing) => {
  expect([...findVisibleLabels(labels, covers)].map(({ name }) => name).join(' ')).toBe(standing);
});

test.each([
  ['a panel covers its end of the map, a button at the side does not', covers, { above: 50, below: 0 }],
  [
    'the handle below a tall panel belongs to the upper end',
    [
      { left: 0, top: 0, width: 300, height: 90 },
      { left: 100, top: 90, width: 100, height: 30 },
      { left: 0, top: 180, width: 300, height: 20 },
    ],
    { above: 120, below: 20 },
  ],
])('%s', (_, areas, ends) => {
  expect(findCoveredEnds({ x: 300, y: 200 }, areas)).toEqual(ends);
});
