import { expect, it } from 'vitest';
import { distanceBetween, formatDistance } from './distance.ts';

it('knows how far it is from the bell tower to the airport', () => {
  const away = distanceBetween({ lat: 34.2605, lon: 108.947 }, { lat: 34.447, lon: 108.757 });
  expect(Math.round(away / 100)).toBe(271);
});

it.each([
  [0, '0.00m'],
  [850, '850.00m'],
  [1000, '1.00km'],
  [1234.5, '1.23km'],
])('%s m reads "%s"', (metres, text) => {
  expect(formatDistance(metres)).toBe(text);
});
