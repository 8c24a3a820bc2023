/*
 * Combines a bar chart, cartons, a panel with orders and stacks of coins on one piece of land. The
 * helpers below take the shared `iso` apart and return joined markup, in which each shadow
 * precedes its object. `orders` is a finished string in the panel's own coordinates.
 */
import { ground } from '../../isometric/ground.ts';
import { type Isometric, isometric } from '../../isometric/isometric.ts';
import { page } from '../../isometric/page.ts';
import { panel } from '../../isometric/panel.ts';
import { shades } from '../../isometric/shades.ts';

/** The site's business grows: a rising chart, coins and goods. */
export default function splash_guide3(): string {
  const iso = isometric(375, 720, 5.6);
  const bars = [46, 33, 23, 15, 9].map((height, index) => {
    // Bars are 9 deep and 12.5 apart, which leaves gaps of 3.5. They start with the tallest at y =
    // -31 and end with the lowest at y = 19.
    const y = -31 + index * 12.5;
    const colours = index === 0 ? shades.white : shades.pale;
    return iso.shadow(-28, y, 9, 9) + iso.block([-28, y, 0], [9, 9, height], colours, 1.5);
  });
  // Starts at the low end, (64, 57), and climbs to (8, 8), where the second part of the path adds
  // the arrowhead.
  const growth =
    '<path fill="none" stroke="#FFB445" stroke-width="2.4" stroke-linecap="round" stroke-linejoin="round" d="M64 57C46 49 26 33 8 8M17 7.3L8 8l-2 9.5"/>';
  // The arrow follows the bars so that none of them hides it. The second carton stands on the
  // first: its z of 11.2 is the first one's height, 14 × 0.8.
  return page(
    ground(iso, -36, -36, 72),
    ...bars,
    iso.rightWall(-24, -36, 73, growth),
    carton(iso, 5, -26, 0, 14),
    carton(iso, 8, -23, 11.2, 9),
    carton(iso, 21, -22, 0, 10),
    iso.shadow(-8, 4, 18, 2),
    panel(iso, [-8, 6, 0], [18, 24, 1], ['#fff', '#9CC8FB'], orders),
    coins(iso, 14, 8, 6),
    coins(iso, 2, 20, 2),
    coins(iso, 14, 20, 3),
  );
}

/**
 * Each row starts at its `top` and needs about 4 units, so three rows 6 apart fit on the panel's
 * height of 24.
 */
const orders = [5, 11, 17]
  .map(
    (top) => `
<circle cx="4.3" cy="${top + 1.5}" r="1.8" fill="#177FF3"/>
<path fill="none" stroke="#fff" stroke-width=".6" stroke-linecap="round" stroke-linejoin="round" d="M3.5 ${top + 1.6}l.6.6 1.1-1.2"/>
<path stroke="#86BDF8" stroke-width="1.2" stroke-linecap="round" d="M8.3 ${top + 0.6}h6.5"/>
<path stroke="#CFE3FB" stroke-width="1" stroke-linecap="round" d="M8.3 ${top + 2.7}h4"/>`,
  )
  .join('');

function carton(
  { block, floor, rightWall, shadow }: Isometric,
  x: number,
  y: number,
  z: number,
  size: number,
) {
  // A carton is lower than it is wide: a size of 10 gives a height of 8.
  const top = z + size * 0.8;
  // Centres the tape: for a size of 10 it covers 4 to 6. Both visible strips share these values
  // and therefore meet at the edge.
  const tape = `x="${size * 0.4}" width="${size * 0.2}"`;
  // A carton on top of another casts no shadow on the ground. The transform swaps the two axes of
  // the lid, because the tape's offset must run along y there, as it does on the right wall.
  return [
    z === 0 ? shadow(x, y, size, size) : '',
    block([x, y, z], [size, size, size * 0.8], shades.white, 0.5),
    floor(
      x,
      y,
      top,
      `<g transform="rotate(90) scale(1 -1)"><rect ${tape} height="${size}" fill="#8CC4FF"/></g>`,
    ),
    rightWall(x + size, y, top, `<rect ${tape} height="${size / 4}" fill="#5A9FEE"/>`),
  ].join('');
}

function coins({ block, floor, shadow }: Isometric, x: number, y: number, count: number) {
  // Coins are 1.7 thick and 1.9 apart, which leaves a narrow gap. The radius of 4.5 is half the
  // width, so the blocks become round. The ring lies on the uppermost coin: for 6 coins, 6 × 1.9 -
  // 0.2 = 11.2. It is drawn for any count, so there should be at least one coin.
  return [
    shadow(x, y, 9, 9, 5),
    ...Array.from({ length: count }, (_, index) =>
      block([x, y, index * 1.9], [9, 9, 1.7], shades.amber, 4.5),
    ),
    floor(
      x + 4.5,
      y + 4.5,
      count * 1.9 - 0.2,
      '<circle r="3" fill="none" stroke="#F5A83D" stroke-width=".6"/>',
    ),
  ].join('');
}
