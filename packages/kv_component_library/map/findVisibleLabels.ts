/** A rectangle on the map, in px. */
export interface Area {
  left: number;
  top: number;
  width: number;
  height: number;
}

interface Label {
  /**
   * The areas that the label occupies. A label that is always shown has several: the card, and what belongs
   * to it below.
   */
  parts: readonly Area[];
  /** The point of the label. If given, the label is hidden when a fixed one covers this point. */
  place?: Area;
  /** Whether the label is always shown. */
  isFixed: boolean;
}

interface Size {
  x: number;
  y: number;
}

/** Returns the labels that overlap neither the covers nor each other. If two overlap, the first one wins. */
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
 * Returns how much of the map's upper and lower end is covered, in px. Only covers that extend across the
 * middle count: next to the others, the map is visible.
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

/** Labels may overlap the edges of a card, where it has no text. */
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
