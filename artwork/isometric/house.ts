/*
 * Draws a house as a block with rows of windows projected onto its two visible walls. The block
 * comes first, because later SVG elements cover earlier ones.
 */
import type { Isometric } from './isometric.ts';
import { shades } from './shades.ts';

export function house(
  { block, leftWall, rightWall }: Isometric,
  [x, y]: readonly [number, number],
  [width, depth, height]: readonly [number, number, number],
): string {
  // A dashed line looks like a row of windows.
  const windows = (length: number, colour: string) => {
    const columns = Math.floor((length - 1) / 3);
    // The 1.4 is the gap left out after the last window, so both margins match: a length of 10
    // gives 3 columns, from 1.2 to 8.8.
    const start = (length - columns * 3 + 1.4) / 2;
    let rows = '';
    for (let row = 2.9; row < height - 1.1; row += 3.2) rows += `M${start} ${row}H${length - start}`;
    return `<path stroke="${colour}" stroke-width="1.7" stroke-dasharray="1.6 1.4" d="${rows}"/>`;
  };
  return [
    block([x, y, 0], [width, depth, height], shades.pale, 0.8),
    leftWall(x, y + depth, height, windows(width, '#E3F1FF')),
    rightWall(x + width, y, height, windows(depth, '#A9D0FC')),
  ].join('');
}
