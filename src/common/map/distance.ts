import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';

const radians = (degrees: number) => (degrees / 180) * Math.PI;

/** Returns the straight-line distance in metres. */
export function distanceBetween(a: MapPoint, b: MapPoint): number {
  const half = (from: number, to: number) => Math.sin(radians(to - from) / 2) ** 2;
  const chord = half(a.lat, b.lat) + Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * half(a.lon, b.lon);
  return 2 * 6_371_000 * Math.asin(Math.sqrt(chord));
}

/** Formats a distance in metres, or in km if it is at least `kmFrom` metres. */
export const formatDistance = (metres: number, kmFrom = 1000): string =>
  metres < kmFrom ? `${metres.toFixed(2)}m` : `${(metres / 1000).toFixed(2)}km`;
