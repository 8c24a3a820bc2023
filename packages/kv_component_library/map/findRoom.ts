/** A label on the map, in px. */
export interface Label {
  left: number;
  top: number;
  width: number;
  height: number;
  /** It stands in any case, and others make room. */
  isFixed: boolean;
}

/** Px between two labels. */
const gap = 4;

/** The labels that can stand without hiding each other; of two that would, the first. */
export function findRoom<T extends Label>(labels: readonly T[]): Set<T> {
  const standing = new Set(labels.filter(({ isFixed }) => isFixed));
  for (const label of labels) {
    if (![...standing].some((other) => overlap(label, other))) standing.add(label);
  }
  return standing;
}

const overlap = (a: Label, b: Label) =>
  a.left < b.left + b.width + gap &&
  b.left < a.left + a.width + gap &&
  a.top < b.top + b.height + gap &&
  b.top < a.top + a.height + gap;
