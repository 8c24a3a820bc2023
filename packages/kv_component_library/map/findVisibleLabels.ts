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

/** The labels that can stand clear of what covers the map and of each other; of two that can't, the first. */
export function findVisibleLabels<T extends Label>(labels: readonly T[], covers: readonly Area[]): Set<T> {
  const occupied: Label[] = [{ parts: covers, isFixed: true }];
  const visible = new Set<T>();
  for (const label of labels) {
    if (!label.isFixed && occupied.some((other) => overlap(label, other))) continue;
    occupied.push(label);
    visible.add(label);
  }
  return visible;
}

/**
 * How much of the map's upper and lower end is covered, in px. Only what lies across its middle counts, where it looks
 * at things: beside other buttons lies the map.
 */
export function findCoveredEnds(map: Size, covers: readonly Area[]): { above: number; below: number } {
  const ends = { above: 0, below: 0 };
  for (const { left, top, width, height } of covers) {
    if (left > map.x / 2 || left + width < map.x / 2) continue;
    // The handle below a panel belongs to the upper end, even if a tall panel moves it into the lower half.
    const isAttachedAbove = top < ends.above + 1;
    if (isAttachedAbove || top + height / 2 < map.y / 2) ends.above = Math.max(ends.above, top + height);
    else ends.below = Math.max(ends.below, map.y - top);
  }
  return ends;
}

const overlap = (label: Label, { parts, isFixed }: Label) =>
  parts.some(
    (part) =>
      label.parts.some((own) => intersects(withoutEdges(own), part)) ||
      (isFixed && label.place && intersects(label.place, part)),
  );

/** Things may reach over a card's edges, as far as no words stand there. */
const withoutEdges = ({ left, top, width, height }: Area): Area => ({
  left: left + 4,
  top: top + 9,
  width: width - 8,
  height: height - 18,
});

const intersects = (a: Area, b: Area) =>
  a.left < b.left + b.width &&
  b.left < a.left + a.width &&
  a.top < b.top + b.height &&
  b.top < a.top + a.height;
