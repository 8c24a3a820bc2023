/** A part of the map, in px. */
interface Area {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface Label extends Area {
  /** It stands in any case. */
  isFixed: boolean;
  /** How far below it lies what no fixed one may hide, either, in px: the place that it tells about. */
  tail: number;
}

interface Size {
  x: number;
  y: number;
}

/** Px by which a label may reach over the upper or lower edge of one that isn't fixed: no words stand there. */
const rim = 8;

/** The labels that can stand without lying on each other; of two that would, the first. */
export function findRoom<T extends Label>(labels: readonly T[]): Set<T> {
  const standing: T[] = [];
  for (const label of labels) {
    if (label.isFixed || !standing.some((other) => overlap(label, other))) standing.push(label);
  }
  return new Set(standing);
}

/**
 * How much of the map's upper and lower end is covered, in px. Only what lies across its middle counts, where it looks
 * at things: beside other buttons lies the map.
 */
export function findCoveredEnds(map: Size, covers: readonly Area[]): { above: number; below: number } {
  const ends = { above: 0, below: 0 };
  for (const { left, top, width, height } of covers) {
    if (left > map.x / 2 || left + width < map.x / 2) continue;
    if (top + height / 2 < map.y / 2) ends.above = Math.max(ends.above, top + height);
    else ends.below = Math.max(ends.below, map.y - top);
  }
  return ends;
}

function overlap(a: Label, b: Label): boolean {
  const [above, below] = b.isFixed ? [0, a.tail] : [-rim, -rim];
  return (
    a.left < b.left + b.width &&
    b.left < a.left + a.width &&
    a.top - above < b.top + b.height &&
    b.top < a.top + a.height + below
  );
}
