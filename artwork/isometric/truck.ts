/*
 * Draws a truck in four directions from one set of measurements. Small helpers place blocks and
 * wall drawings along x or y, and mirror their positions when the truck drives away. The pieces
 * are then joined so that nearer ones cover those behind them.
 */
import type { Isometric, Shades } from './isometric.ts';
import { shades } from './shades.ts';

const wheel = '<circle r="1.7" fill="#0A2450"/><circle r=".7" fill="#BDD8FA"/>';
const stripes = `
<path stroke="#177FF3" stroke-width="1.5" stroke-linecap="round" d="M2.8 4.5h13.4"/>
<path stroke="#9CC8FB" stroke-linecap="round" d="M2.6 6.7h7"/>`;
const sideWindow = '<rect x="2.2" y="1.5" width="3.8" height="2.8" rx=".6" fill="#E3F1FF"/>';
const front = `
<rect x="1" y="1.3" width="6" height="3.1" rx=".6" fill="#E3F1FF"/>
<path stroke="#FFD9A0" stroke-width=".8" stroke-linecap="round" d="M1.4 6.2h.9M5.7 6.2h.9"/>`;
const backDoors = '<path stroke="#9CC8FB" stroke-width=".35" d="M4 .9v7.8M3.3 5v1.5M4.7 5v1.5"/>';

/**
 * Draws a truck, 28 long and 8 wide. `towards` is its direction. With 'farRight' and 'farLeft', its back is
 * visible.
 */
export function truck(
  { block, leftWall, rightWall, shadow }: Isometric,
  x: number,
  y: number,
  towards: 'right' | 'left' | 'farRight' | 'farLeft',
): string {
  const alongX = towards === 'right' || towards === 'farLeft';
  // If false, positions are mirrored within the length of 28: the cab, 7.8 long from 20.2, then
  // starts at 28 - 20.2 - 7.8 = 0.
  const comesNearer = towards === 'right' || towards === 'left';
  // `from` and `length` are measured from the truck's back.
  const start = (from: number, length: number) => (comesNearer ? from : 28 - from - length);
  const part = (from: number, length: number, z: number, height: number, colours: Shades, radius: number) =>
    alongX
      ? block([x + start(from, length), y, z], [length, 8, height], colours, radius)
      : block([x, y + start(from, length), z], [8, length, height], colours, radius);
  // Only the start is mirrored, not the content. On a truck that drives away, the content's x
  // therefore counts from the front of the part.
  const side = (from: number, length: number, z: number, content: string) =>
    alongX
      ? leftWall(x + start(from, length), y + 8, z, content)
      : rightWall(x + 8, y + start(from, length), z, content);
  // The visible end is at 28 in all directions. It is the cab's front if the truck comes nearer,
  // and otherwise the back of the cargo.
  const end = (z: number, content: string) =>
    alongX ? rightWall(x + 28, y, z, content) : leftWall(x, y + 28, z, content);

  // The cargo stands on the chassis, whose top is at 1.6 + 1 = 2.6. Its own top is at 2.6 + 9.6 =
  // 12.2, where the wall drawing starts.
  const cargo = part(0, 19, 2.6, 9.6, shades.white, 0.6) + side(0, 19, 12.2, stripes);
  const cab = part(20.2, 7.8, 2.6, 7.6, shades.blue, 1.1) + side(20.2, 7.8, 10.2, sideWindow);
  return [
    alongX ? shadow(x, y, 28, 8) : shadow(x, y, 8, 28),
    part(0, 28, 1.6, 1, shades.night, 0.5),
    ...[4, 8.2, 24].map((centre) => side(centre, 0, 1.7, wheel)),
    ...(comesNearer ? [cargo, cab, end(10.2, front)] : [cab, cargo, end(12.2, backDoors)]),
  ].join('');
}
