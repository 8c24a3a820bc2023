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
  [
    "shows all labels that don't overlap",
    [label('a', 10, 60), label('b', 70, 60), label('c', 10, 84)],
    'a b c',
  ],
  ['shows the first of two overlapping labels', [label('a', 10, 60), label('b', 60, 70)], 'a'],
  [
    'shows a label that only overlaps a hidden one',
    [label('a', 10, 60), label('b', 60, 60), label('c', 110, 60)],
    'a c',
  ],
  [
    'always shows a fixed label, and hides only later ones that overlap it',
    [label('a', 10, 60), own, label('b', 80, 75)],
    'a own',
  ],
  [
    'hides labels that overlap a fixed one or whose point it covers',
    [
      own,
      label('over its name', 10, 105),
      label('beside its name', 83, 105),
      label('place behind it', 40, 40),
    ],
    'own beside its name',
  ],
  [
    'lets a fixed label overlap the empty margin of others',
    [own, label('below its card', 90, 94), label('below its name', 30, 128)],
    'own below its card below its name',
  ],
  [
    'hides labels behind elements on top of the map',
    [label('panel', 10, 30), label('below the panel', 80, 42), label('button', 210, 100)],
    'below the panel',
  ],
])('%s', (_, labels, standing) => {
  expect([...findVisibleLabels(labels, covers)].map(({ name }) => name).join(' ')).toBe(standing);
});

test.each([
  ["a panel covers its end of the map, a button at the side doesn't", covers, { above: 50, below: 0 }],
  [
    'the handle of a tall panel belongs to the upper end',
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
