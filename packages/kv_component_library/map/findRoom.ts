/** A part of the map, in px. */
export interface Area {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface Label {
  /** Its room: of one that always stands, the card and what belongs to it below. */
  parts: readonly Area[];
  /** The point that it tells about, where it says nothing while a fixed one hides that. */
  place?: Area;
  /** It stands in any case. */
  isFixed: boolean;
}

interface Size {
  x: number;
  y: number;
}

/** Px by which cards may reach over each other's upper or lower edge: no words stand there. */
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

const overlap = (label: Label, { parts, isFixed }: Label) =>
  parts.some(
    (part, i) =>
      label.parts.some((own) => meet(own, part, i ? 0 : rim)) ||
      (isFixed && label.place && meet(label.place, part, 0)),
  );

const meet = (a: Area, b: Area, slack: number) =>
  a.left < b.left + b.width &&
  b.left < a.left + a.width &&
  a.top + slack < b.top + b.height &&
  b.top + slack < a.top + a.height;
