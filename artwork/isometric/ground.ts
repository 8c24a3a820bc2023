import type { Isometric } from './isometric.ts';
import { shades } from './shades.ts';

/** Draws the piece of land on which the other objects stand. Its surface is at z = 0. */
export function ground(
  { block, floor }: Isometric,
  x: number,
  y: number,
  width: number,
  depth = width,
): string {
  const shadow = `<rect width="${width}" height="${depth}" rx="7" fill="#052A6B" opacity=".45"/>`;
  return `
<filter id="soft" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="10"/></filter>
<g filter="url(#soft)">${floor(x, y, -18, shadow)}</g>
${block([x, y, -5], [width, depth, 5], shades.light, Math.min(9, depth / 4))}`;
}
