import { expect, it } from 'vitest';
import { distanceBetween, formatDistance } from './distance.ts';

it('calculates the distance between two positions', () => {
  const away = distanceBetween({ lat: 34.2605, lon: 108.947 }, { lat: 34.447, lon: 108.757 });
  expect(Math.round(away / 100)).toBe(271);
});

it.each([
  [0, '0.00m'],
  [850, '850.00m'],
  [1000, '1.00km'],
  [1234.5, '1.23km'],
])('formats %s m as "%s"', (metres, text) => {
  expect(formatDistance(metres)).toBe(text);
});
