import type { Point } from './land.ts';

/** A place on the flat map of the world: 0 to 1 from west to east, and from north to south. */
export interface Spot {
  x: number;
  y: number;
}

/** One metre on that map, at the latitude of the drawn land. */
export const metre = 1 / (40_075_017 * Math.cos((34.25 / 180) * Math.PI));

export function spotOf({ lat, lon }: Point): Spot {
  const sine = Math.sin((lat / 180) * Math.PI);
  return { x: lon / 360 + 0.5, y: 0.5 - Math.atanh(sine) / (2 * Math.PI) };
}

export const pointOf = ({ x, y }: Spot): Point => ({
  lat: (Math.asin(Math.tanh((0.5 - y) * 2 * Math.PI)) / Math.PI) * 180,
  lon: (x - 0.5) * 360,
});

export const between = (a: Spot, b: Spot, share: number): Spot => ({
  x: a.x + (b.x - a.x) * share,
  y: a.y + (b.y - a.y) * share,
});

export const distance = (a: Spot, b: Spot): number => Math.hypot(a.x - b.x, a.y - b.y);

export interface Line {
  at: string;
  isRing?: boolean;
  round?: number;
}

/** The line that a row of corners stands for, as many short straight pieces. A ring ends where it begins. */
export function curve({ at, isRing = false, round }: Line): Spot[] {
  const corners = at.split(' ').map((corner) => {
    const [lon = 0, lat = 0] = corner.split(',').map(Number);
    return spotOf({ lat, lon });
  });
  const count = corners.length;
  const corner = (i: number) =>
    corners[isRing ? (i + count) % count : Math.min(Math.max(i, 0), count - 1)] as Spot;
  const line: Spot[] = isRing ? [] : [corner(0)];
  if (round !== undefined) {
    for (let i = isRing ? 0 : 1; i < (isRing ? count : count - 1); i++) {
      const [before, here, after] = [corner(i - 1), corner(i), corner(i + 1)];
      const cut = Math.min(round * metre, distance(before, here) / 2, distance(here, after) / 2);
      const start = between(here, before, cut / distance(before, here));
      const end = between(here, after, cut / distance(here, after));
      for (let step = 0; step <= 10; step++) {
        line.push(between(between(start, here, step / 10), between(here, end, step / 10), step / 10));
      }
    }
    line.push(isRing ? (line[0] as Spot) : corner(count - 1));
    return line;
  }
  /** Where the line heads at a corner. */
  const heading = (i: number) => {
    const [before, after] = [corner(i - 1), corner(i + 1)];
    const length = distance(before, after);
    return { x: (after.x - before.x) / length, y: (after.y - before.y) / length };
  };
  if (isRing) line.push(corner(0));
  for (let i = 0; i < (isRing ? count : count - 1); i++) {
    const [start, end, out, into] = [corner(i), corner(i + 1), heading(i), heading(i + 1)];
    const length = distance(start, end);
    for (let step = 1; step <= 16; step++) {
      const t = step / 16;
      const rise = t * t * (3 - 2 * t);
      const leave = t * (1 - t) * (1 - t) * length;
      const arrive = t * t * (t - 1) * length;
      const straight = between(start, end, rise);
      line.push({
        x: straight.x + out.x * leave + into.x * arrive,
        y: straight.y + out.y * leave + into.y * arrive,
      });
    }
  }
  return line;
}

export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export const boxAround = (spots: readonly Spot[]): Box => ({
  left: Math.min(...spots.map(({ x }) => x)),
  top: Math.min(...spots.map(({ y }) => y)),
  right: Math.max(...spots.map(({ x }) => x)),
  bottom: Math.max(...spots.map(({ y }) => y)),
});

export const touch = (a: Box, b: Box, margin = 0): boolean =>
  a.left < b.right + margin &&
  b.left < a.right + margin &&
  a.top < b.bottom + margin &&
  b.top < a.bottom + margin;

export function isInside({ x, y }: Spot, ring: readonly Spot[]): boolean {
  let inside = false;
  for (let i = 0, before = ring.at(-1) as Spot; i < ring.length; before = ring[i++] as Spot) {
    const here = ring[i] as Spot;
    if (here.y > y !== before.y > y && x < between(before, here, (y - before.y) / (here.y - before.y)).x) {
      inside = !inside;
    }
  }
  return inside;
}

/** The place on a straight piece that is closest to the spot. */
export function nearestOn(a: Spot, b: Spot, spot: Spot): Spot {
  const [x, y] = [b.x - a.x, b.y - a.y];
  const share = ((spot.x - a.x) * x + (spot.y - a.y) * y) / (x * x + y * y || 1);
  return between(a, b, Math.min(Math.max(share, 0), 1));
}

/** The same number from 0 to 1 for the same numbers, and no rule that an eye would find. */
export function chance(...numbers: number[]): number {
  let hash = 2_166_136_261;
  for (const number of numbers) {
    hash = Math.imul(hash ^ number, 16_777_619);
    hash = Math.imul(hash ^ (hash >>> 15), 2_246_822_519);
    hash ^= hash >>> 13;
  }
  return (hash >>> 0) / 2 ** 32;
}
