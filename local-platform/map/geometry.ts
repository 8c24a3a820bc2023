/** In degrees (GCJ-02). */
export interface Point {
  lat: number;
  lon: number;
}

/**
 * Position in metres from the north-western corner of a flat map of the world. Distances are correct near the
 * demo sites.
 */
export interface Spot {
  x: number;
  y: number;
}

/** Width and height of that map in metres. */
export const world = 40_075_017 * Math.cos((34.25 / 180) * Math.PI);

export function spotOf({ lat, lon }: Point): Spot {
  const sine = Math.sin((lat / 180) * Math.PI);
  return { x: (lon / 360 + 0.5) * world, y: (0.5 - Math.atanh(sine) / (2 * Math.PI)) * world };
}

export const pointOf = ({ x, y }: Spot): Point => ({
  lat: (Math.asin(Math.tanh((0.5 - y / world) * 2 * Math.PI)) / Math.PI) * 180,
  lon: (x / world - 0.5) * 360,
});

/** Converts a text "longitude,latitude". */
export function readSpot(text: string): Spot {
  const [lon = 0, lat = 0] = text.split(',').map(Number);
  return spotOf({ lat, lon });
}

export const between = (a: Spot, b: Spot, share: number): Spot => ({
  x: a.x + (b.x - a.x) * share,
  y: a.y + (b.y - a.y) * share,
});

export const distance = (a: Spot, b: Spot): number => Math.hypot(a.x - b.x, a.y - b.y);

export interface Line {
  /** The corners as "longitude,latitude longitude,latitude". */
  at: string;
  /** Whether the line ends at its start. */
  isRing?: boolean;
  /** Radius of the rounded corners in metres. Without it, the line is a smooth curve through its corners. */
  round?: number;
}

/** Returns the line as many short straight pieces. */
export function curve({ at, isRing = false, round }: Line): Spot[] {
  const corners = at.split(' ').map(readSpot);
  const last = corners.length - 1;
  const corner = (i: number) =>
    corners.at(isRing ? i % corners.length : Math.min(Math.max(i, 0), last)) as Spot;
  if (round !== undefined) {
    const line = corners.flatMap((here, i) => {
      if (!isRing && (i === 0 || i === last)) return here;
      const [start, end] = [corner(i - 1), corner(i + 1)].map((beside) =>
        between(here, beside, Math.min(round / distance(here, beside), 0.5)),
      );
      return Array.from({ length: 11 }, (_, step) => bend([start, here, end] as Spot[], step / 10));
    });
    return isRing ? [...line, line[0] as Spot] : line;
  }
  /** Returns the control point of the curve between this corner and the next (1) or previous (-1) one. */
  const handle = (i: number, side: 1 | -1) => {
    const [here, before, after] = [corner(i), corner(i - 1), corner(i + 1)];
    const reach = (side * distance(here, corner(i + side))) / 3 / distance(before, after);
    return { x: here.x + (after.x - before.x) * reach, y: here.y + (after.y - before.y) * reach };
  };
  const pieces = corners.slice(isRing ? 0 : 1).flatMap((_, i) => {
    const handles = [corner(i), handle(i, 1), handle(i + 1, -1), corner(i + 1)];
    return Array.from({ length: 16 }, (_, step) => bend(handles, (step + 1) / 16));
  });
  return [corner(0), ...pieces];
}

/** Returns a position on the Bézier curve with these control points. */
function bend(handles: readonly Spot[], share: number): Spot {
  const nearer = handles.slice(1).map((end, i) => between(handles[i] as Spot, end, share));
  return nearer.length > 1 ? bend(nearer, share) : (nearer[0] as Spot);
}

/**
 * Returns positions at regular distances along a line. `turn` is the direction of the line there, in degrees
 * from -90 to 90.
 */
export function marksOn(
  line: readonly Spot[],
  every: number,
  first = every / 2,
): (Spot & { turn: number })[] {
  let next = first;
  return line.slice(1).flatMap((end, i) => {
    const start = line[i] as Spot;
    const length = distance(start, end);
    const slope = Math.atan((end.y - start.y) / (end.x - start.x));
    const marks = [];
    for (; next < length; next += every) {
      marks.push({ ...between(start, end, next / length), turn: (slope / Math.PI) * 180 });
    }
    next -= length;
    return marks;
  });
}

export interface Box {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

export const touch = (a: Box, b: Box, margin = 0): boolean =>
  Math.max(a.left - b.right, b.left - a.right, a.top - b.bottom, b.top - a.bottom) < margin;

export const isInside = ({ x, y }: Spot, ring: readonly Spot[]): boolean =>
  ring.reduce((inside, end, i) => {
    const start = ring.at(i - 1) as Spot;
    const isLevel = start.y > y !== end.y > y;
    return isLevel && x < between(start, end, (y - start.y) / (end.y - start.y)).x ? !inside : inside;
  }, false);
