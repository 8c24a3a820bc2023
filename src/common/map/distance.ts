import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';

const radians = (degrees: number) => (degrees / 180) * Math.PI;

/** Metres, as the crow flies. */
export function distanceBetween(a: MapPoint, b: MapPoint): number {
  const half = (from: number, to: number) => Math.sin(radians(to - from) / 2) ** 2;
  const chord = half(a.lat, b.lat) + Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * half(a.lon, b.lon);
  return 2 * 6_371_000 * Math.asin(Math.sqrt(chord));
}

/** In km from so many metres on. */
export const formatDistance = (metres: number, kmFrom = 1000): string =>
  metres < kmFrom ? `${metres.toFixed(2)}m` : `${(metres / 1000).toFixed(2)}km`;
