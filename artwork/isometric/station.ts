/*
 * Composes a filling station from blocks, wall drawings and pumps that share one projection. All
 * positions are offsets from x and y, and the pieces are joined from back to front, because later
 * SVG elements cover earlier ones.
 */
import type { Isometric } from './isometric.ts';
import { pump } from './pump.ts';
import { shades } from './shades.ts';

const shopFront = `
<path fill="#8CC4FF" stroke="#8CC4FF" stroke-linejoin="round" d="M3.5 3h6v4h-6zM12.5 3h6v4h-6zM29.5 3h5v4h-5z"/>
<path fill="#3D97FA" stroke="#3D97FA" stroke-linejoin="round" d="M22.5 3h4v6.5h-4z"/>`;

/** Draws a filling station of 39 × 34: the shop at the back, and two pumps under a canopy in front. */
export function station(iso: Isometric, x: number, y: number): string {
  const { block, floor, leftWall, rightWall, shadow } = iso;
  // The radius is half of the side of 1.4, which makes the column round. Its height of 17 reaches
  // the underside of the canopy.
  const column = (left: number, front: number) =>
    block([x + left, y + front, 0], [1.4, 1.4, 17], shades.white, 0.7);
  // The back columns at 16 must precede the pumps at 21.5, and these the front columns at 30. The
  // canopy covers them all, and its top is at 17 + 2.6 = 19.6.
  return [
    shadow(x, y, 38, 9),
    block([x, y, 0], [38, 9, 10], shades.white, 1),
    leftWall(x, y + 9, 10, shopFront),
    block([x - 0.5, y - 0.5, 10], [39, 10, 1.6], shades.blue, 1.2),
    shadow(x + 3, y + 15, 32, 17, 3),
    column(6, 16),
    column(30, 16),
    pump(iso, x + 10, y + 21.5),
    pump(iso, x + 24, y + 21.5),
    column(6, 30),
    column(30, 30),
    block([x + 1, y + 13, 17], [36, 21, 2.6], shades.white, 2),
    floor(x + 3, y + 15, 19.6, '<rect width="32" height="17" rx="1.5" fill="#EAF4FF"/>'),
    leftWall(x + 1, y + 34, 19.6, '<rect x="2" y=".9" width="32" height=".9" rx=".45" fill="#177FF3"/>'),
    rightWall(x + 37, y + 13, 19.6, '<rect x="2" y=".9" width="17" height=".9" rx=".45" fill="#0F67D3"/>'),
  ].join('');
}
