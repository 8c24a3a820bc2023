/*
 * Checks that the reader parses points, drops bad ones and thins out straight stretches without
 * losing the shape.
 */
import { expect, it } from 'vitest';
import { polyline } from './polyline.ts';

const read = (...points: unknown[]) => polyline.read(points).map(({ lon, lat }) => `${lon},${lat}`);

it('reads longitudes and latitudes, and skips invalid points', () => {
  expect(polyline.read(['116.40,39.90'])).toEqual([{ lat: 39.9, lon: 116.4 }]);
  // A single bad text makes `JSON.parse` fail for the whole list, so this case takes the slower
  // way of splitting each text.
  expect(read('116.40,39.90', '116', '1,2,3', 'a,b', null, '0,0')).toEqual(['116.4,39.9', '0,0']);
  expect(polyline.read(null)).toEqual([]);
});

it('omits points on a straight line, but keeps bends and turns', () => {
  expect(read('108,34', '108.1,34.1', '108.2,34.2', '108.3,34.2', '108.4,34.2')).toEqual([
    '108,34',
    '108.2,34.2',
    '108.4,34.2',
  ]);
  // 108.2 is on the same line but 0.1 beyond its end at 108.1, so it has to stay.
  expect(read('108,34', '108.2,34', '108.1,34')).toEqual(['108,34', '108.2,34', '108.1,34']);
});

it('keeps the shape of a wide curve with many points', () => {
  const arc = Array.from({ length: 3000 }, (_, i) => [
    108 + 0.5 * Math.cos(i / 1000),
    34 + 0.5 * Math.sin(i / 1000),
  ]);
  const points = polyline.read(arc.map(String));
  expect(points.length).toBeLessThan(300);
  // The arc deviates most from the line halfway between two points.
  for (const [i, { lon, lat }] of points.slice(1).entries()) {
    const before = points[i] ?? { lon, lat };
    const middle = Math.hypot((lon + before.lon) / 2 - 108, (lat + before.lat) / 2 - 34);
    // The radius is 0.5, so the difference is how far the line cuts inside the arc.
    expect(0.5 - middle).toBeLessThan(0.0005);
  }
});
