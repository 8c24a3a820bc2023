/*
 * Draws a fuel pump from back to front: a low base, the body on it, then a display and a hose on
 * the body's two visible walls.
 */
import type { Isometric } from './isometric.ts';
import { shades } from './shades.ts';

const display = `
<rect x=".9" y="1.2" width="3.2" height="2.5" rx=".4" fill="#E3F1FF"/>
<path stroke="#FFCB7D" stroke-width=".7" stroke-linecap="round" d="M1.3 5h2.4"/>`;
const hose = `
<path fill="none" stroke="#0A2F6B" stroke-width=".5" stroke-linecap="round" d="M1.2 2.6v4.2a.8.8 0 0 0 1.6 0V2.6"/>
<rect x="2.2" y="1.6" width="1.2" height="1.8" rx=".4" fill="#FFCB7D"/>`;

export function pump({ block, leftWall, rightWall }: Isometric, x: number, y: number): string {
  // Drawings on walls count down from their z, so they start at the top of the body: 0.8 + 9 =
  // 9.8.
  return [
    block([x - 1.5, y - 1, 0], [8, 6, 0.8], shades.pale, 1),
    block([x, y, 0.8], [5, 4, 9], shades.blue, 0.8),
    leftWall(x, y + 4, 9.8, display),
    rightWall(x + 5, y, 9.8, hose),
  ].join('');
}
