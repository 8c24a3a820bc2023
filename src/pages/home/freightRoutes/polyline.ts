import type { Codec } from '#common/models/model.ts';
import type { MapPoint } from '#kv_component_library/map/MapOverlayController.ts';

type Position = [lon: number, lat: number];

/** Degrees, some 50 m: less than a pixel where the home's map is nearest. */
const maxDeviation = 0.000_5;

/**
 * The way of a route, sent as points "longitude,latitude". The routes around a site have ten thousand; those that a
 * straight line passes anyway are left out.
 */
export const polyline: Codec<MapPoint[]> = {
  read(value) {
    const positions = Array.isArray(value) ? readPositions(value) : [];
    const points: MapPoint[] = [];
    let lastPoint: Position | undefined;
    let deviation = 0;
    positions.forEach((position, index) => {
      const next = positions[index + 1];
      // No point that is left out lies farther from the line than all of them together have moved it.
      deviation += lastPoint && next ? distance(position, lastPoint, next) : maxDeviation;
      if (deviation < maxDeviation) return;
      points.push({ lat: position[1], lon: position[0] });
      lastPoint = position;
      deviation = 0;
    });
    return points;
  },
};

/** The browser's own parser is the quickest reader of numbers, but refuses a whole way for one odd text. */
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
