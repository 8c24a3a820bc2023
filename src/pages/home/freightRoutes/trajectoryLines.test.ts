/*
 * Checks which lines are drawn, in which order and how bright. The selected line has to come last
 * to lie above the others.
 */
import { expect, it } from 'vitest';
import { trajectoryLines } from './trajectoryLines.ts';

const way = (pid: string) => ({ pid, trajectory: [] });
const around = [way('1'), way('2')];

// Each line is written as its ID and opacity. In the last case, route 4 is drawn but stays faint,
// because its `pid` isn't the chosen one.
it.each([
  { what: 'no route is chosen', chosen: null, planned: [], lines: ['1 0.2', '2 0.2'] },
  { what: 'the route passes the site', chosen: '1', planned: [way('1')], lines: ['2 0.2', '1 1'] },
  {
    what: 'only the planned route is known',
    chosen: '3',
    planned: [way('3')],
    lines: ['1 0.2', '2 0.2', '3 1'],
  },
  {
    what: 'the planned route has another ID',
    chosen: '3',
    planned: [way('4')],
    lines: ['1 0.2', '2 0.2', '4 0.2'],
  },
])('draws each route once and highlights the selected one: $what', ({ chosen, planned, lines }) => {
  const drawn = trajectoryLines(around, planned, chosen ? { pid: chosen } : null);
  expect(drawn.map(({ id, opacity }) => `${id} ${opacity}`)).toEqual(lines);
});
