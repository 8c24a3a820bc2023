import { expect, it } from 'vitest';
import { trajectoryLines } from './trajectoryLines.ts';

const way = (pid: string | null, ...trajectory: string[]) => ({ pid, trajectory });
const around = [way('1', '116.4,39.9'), way('2', '116.5,39.9')];

it.each([
  { what: 'no route is chosen', chosen: null, planned: [], lines: ['1 0.2', '2 0.2'] },
  { what: 'it passes the site', chosen: '1', planned: [way('1')], lines: ['2 0.2', '1 1'] },
  { what: 'only its plan is known', chosen: '3', planned: [way('3')], lines: ['1 0.2', '2 0.2', '3 1'] },
  { what: 'the plan is still that of another', chosen: '3', planned: [way('4')], lines: ['1 0.2', '2 0.2'] },
])('draws each way once and the chosen one bright: $what', ({ chosen, planned, lines }) => {
  const drawn = trajectoryLines(around, planned, chosen ? { pid: chosen } : null);
  expect(drawn.map(({ id, opacity }) => `${id} ${opacity}`)).toEqual(lines);
});

it('reads longitude and latitude, and leaves out what is no point', () => {
  const [line] = trajectoryLines([way('1', '116.40,39.90', '116', '1,2,3', 'a,b', '0,0')], null, null);
  expect(line?.points).toEqual([
    { lat: 39.9, lon: 116.4 },
    { lat: 0, lon: 0 },
  ]);
});
