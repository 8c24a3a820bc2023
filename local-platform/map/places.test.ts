/*
 * Checks the generated `places` against the platform's own region list, then their names and
 * whether a lookup around two coordinates finds any of them.
 */
import { expect, it } from 'vitest';
import { createPlatform } from '../createPlatform.ts';
import { findNearbyPlaces, places } from './places.ts';

interface Province {
  provinceName: string;
  cityRspDTOList: { cityName: string; areaRspDTOList: { areaName: string }[] }[];
}

it('uses the same region names as the list of regions', async () => {
  const response = await createPlatform().request(
    'http://localhost/platform/freight/transport/api/position-dices',
  );
  const { data }: { data: Province[] } = await response.json();
  const known = new Set(
    data.flatMap(({ provinceName, cityRspDTOList }) =>
      cityRspDTOList.flatMap(({ cityName, areaRspDTOList }) =>
        areaRspDTOList.map(({ areaName }) => provinceName + cityName + areaName),
      ),
    ),
  );
  // A place without a region becomes 'undefinedundefinedundefined' here, which is no known region,
  // so it shows up in the failing list, too.
  const named = new Set(
    places.map(({ provinceName, cityName, adName }) => `${provinceName}${cityName}${adName}`),
  );
  expect([...named].filter((region) => !known.has(region))).toEqual([]);
});

it('gives each place a unique name', () => {
  const titles = places.map(({ title }) => title);
  // `indexOf` finds the first occurrence, so only repeats remain and a failure names them.
  expect(titles.filter((title, i) => titles.indexOf(title) < i)).toEqual([]);
});

it.each([
  ['in town', 34.2317, 108.8976, 1000],
  ['in the fields', 34.15, 108.55, 3000],
])('has a place near a tap %s', (_, lat, lon, radius) => {
  expect(findNearbyPlaces({ lat, lon }, radius)).not.toEqual([]);
});
