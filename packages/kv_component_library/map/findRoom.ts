/** A part of the map, in px. */
export interface Area {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface Label extends Area {
  /** It stands in any case, and others make room. */
  isFixed: boolean;
}

interface Size {
  x: number;
  y: number;
}

/** Px between two labels. */
const gap = 4;

/** The labels that can stand without hiding each other or being cut; of two that would, the first. */
export function findRoom<T extends Label>(labels: readonly T[], map: Size, covers: readonly Area[]): Set<T> {
  const taken = [...covers, ...edgesOf(map)];
  const standing = new Set(labels.filter(({ isFixed }) => isFixed));
  for (const label of labels) {
    if (![...taken, ...standing].some((other) => overlap(label, other))) standing.add(label);
  }
  return standing;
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

/** Labels beyond them stand, too: a finger may draw them in. */
const edgesOf = ({ x, y }: Size): Area[] => [
  { left: 0, top: 0, width: x, height: 0 },
  { left: 0, top: y, width: x, height: 0 },
  { left: 0, top: 0, width: 0, height: y },
  { left: x, top: 0, width: 0, height: y },
];

const overlap = (a: Area, b: Area) =>
  a.left < b.left + b.width + gap &&
  b.left < a.left + a.width + gap &&
  a.top < b.top + b.height + gap &&
  b.top < a.top + a.height + gap;
