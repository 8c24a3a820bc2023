/** Minimum and maximum side length in design units. */
const [shortest, longest] = [140, 360];
/** Size in design units to which one px of a small picture may be enlarged. Beyond this, pixels become visible. */
export const largestPixel = 2;

/**
 * Returns the size of a picture in a bubble, in design units. It keeps its proportions, but very long
 * pictures are cropped to their middle. A picture of unknown size gets a square.
 */
export function bubbleSize(width: number, height: number): [width: number, height: number] {
  if (!(width > 0 && height > 0)) return [280, 280];
  const factor = Math.min(longest / Math.max(width, height), largestPixel);
  const side = (length: number) => Math.max(shortest, Math.round(length * factor));
  return [side(width), side(height)];
}

/** Returns the width of a voice message in design units. It grows with the duration, up to one minute. */
export const soundWidth = (seconds: number): number => 150 + 4 * Math.min(60, seconds);

/** Formats a duration as "0:07" or "12:05". */
export const playingTime = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds) % 60).padStart(2, '0')}`;
