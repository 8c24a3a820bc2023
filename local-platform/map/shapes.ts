import { type Box, boxAround, curve, type Line, type Spot } from './geometry.ts';
import * as land from './land.ts';

interface Drawn {
  line: Spot[];
  /** Around the line. */
  box: Box;
}

const draw = <T extends Line>(things: readonly T[], isRing?: boolean): (T & Drawn)[] =>
  things.map((thing) => {
    const line = curve({ isRing, ...thing });
    return { ...thing, line, box: boxAround(line) };
  });

/* What lies on the land, as lines on the flat map of the world. */

export const hills = draw(land.hills, true);
export const parks = draw(land.parks, true);
export const lakes = draw(land.lakes, true);
/** Where streets and houses stand. */
export const towns = draw(land.towns, true);
export const rivers = draw(land.rivers);
export const roads = draw(land.roads);
