/** Design units. */
const [shortest, longest] = [140, 360];
/** Design units up to which a pixel grows: larger, it would be seen. */
export const largestPixel = 2;

/**
 * How large a picture stands in its bubble: in its own proportions, unless it is so long that it would be a mere
 * line; then its middle is shown. One of unknown measures gets a square.
 */
export function bubbleSize(width: number, height: number): [width: number, height: number] {
  if (!(width > 0 && height > 0)) return [280, 280];
  const factor = Math.min(longest / Math.max(width, height), largestPixel);
  const side = (length: number) => Math.max(shortest, Math.round(length * factor));
  return [side(width), side(height)];
}

/** A voice message is as wide as it is long: up to a minute, design units. */
export const soundWidth = (seconds: number): number => 150 + 4 * Math.min(60, seconds);

/** "0:07", "12:05". */
export const playingTime = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds) % 60).padStart(2, '0')}`;
