import type { Codec } from '#common/models/model.ts';
import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';

type Position = [lon: number, lat: number];

/** In degrees, about 50 m. This is less than a pixel at the highest zoom of the home page's map. */
const maxDeviation = 0.000_5;

/**
 * Reads the trajectory of a route, sent as points "longitude,latitude". The routes around a site have ten
 * thousand points, so those that lie almost on a straight line are left out.
 */
export const polyline: Codec<MapPoint[]> = {
  read(value) {
    const positions = Array.isArray(value) ? readPositions(value) : [];
    const points: MapPoint[] = [];
    let lastPoint: Position | undefined;
    let deviation = 0;
    positions.forEach((position, index) => {
      const next = positions[index + 1];
      // The deviations add up, so no omitted point is further from the line than their sum.
      deviation += lastPoint && next ? distance(position, lastPoint, next) : maxDeviation;
      if (deviation < maxDeviation) return;
      points.push({ lat: position[1], lon: position[0] });
      lastPoint = position;
      deviation = 0;
    });
    return points;
  },
};

/** `JSON.parse` is the fastest way to read the numbers, but fails if a single text is invalid. */
function readPositions(texts: readonly unknown[]): Position[] {
  let found: number[][];
  try {
    found = JSON.parse(`[[${texts.join('],[')}]]`);
  } catch {
    found = texts.map((text) => String(text).split(',').map(Number.parseFloat));
  }
  return found.filter(
    (position): position is Position => position.length === 2 && position.every(Number.isFinite),
  );
}

/** Returns the distance from a position to the line between two others, in degrees. */
function distance([lon, lat]: Position, [fromLon, fromLat]: Position, [toLon, toLat]: Position): number {
  const [x, y] = [lon - fromLon, lat - fromLat];
  const [lineX, lineY] = [toLon - fromLon, toLat - fromLat];
  const projection = (x * lineX + y * lineY) / (lineX * lineX + lineY * lineY || 1);
  const share = Math.max(0, Math.min(projection, 1));
  return Math.hypot(x - share * lineX, y - share * lineY);
}
