/*
 * Stacks SVG fragments from back to front, since SVG has no depth and a later element covers an
 * earlier one. One `iso` object goes to the tree, station and barrier functions, so their objects
 * share a single coordinate system. Each returns markup that is inserted straight into the
 * template. The round badge with the tool is drawn last, in plain picture coordinates.
 */
import { type Isometric, isometric } from '../isometric/isometric.ts';
import { shades } from '../isometric/shades.ts';
import { station } from '../isometric/station.ts';
import { tree } from '../isometric/tree.ts';

/**
 * The site behind a barrier during maintenance. At the bottom, the sky fades into the background colour of
 * the page.
 */
export default function bg_server_suspend_notice(): string {
  // The platform below runs from -27 to 27 on both axes, so objects are placed relative to its
  // middle. It starts at z = -5 and is 5 high, which puts its surface at z = 0.
  const iso = isometric(375, 396, 6.4);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="760">
<defs>
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#2A86F5"/><stop offset=".55" stop-color="#8CC6FF"/><stop offset="1" stop-color="#E3F1FF"/></linearGradient>
<radialGradient id="glow"><stop stop-color="#fff" stop-opacity=".5"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<radialGradient id="shadow"><stop offset=".5" stop-color="#0F57B5" stop-opacity=".22"/><stop offset="1" stop-color="#0F57B5" stop-opacity="0"/></radialGradient>
</defs>
<path fill="url(#sky)" d="M0 0h750v760H0z"/>
<ellipse cx="375" cy="400" rx="380" ry="270" fill="url(#glow)"/>
<ellipse cx="375" cy="580" rx="300" ry="130" fill="url(#shadow)"/>
${iso.block([-27, -27, -5], [54, 54, 5], shades.light, 9)}
${tree(iso, 19, -22, 0.8)}
${station(iso, -22, -22)}
${barrier(iso, -20, 20)}
${barrier(iso, -1, 20)}
${tree(iso, 20, 14, 0.7)}
<circle cx="552" cy="222" r="52" fill="#0F57B5" opacity=".2"/><circle cx="552" cy="214" r="52" fill="#fff"/>
<g transform="translate(552 214) rotate(45)" fill="#177FF3">
<path d="M-7-6h14v34a7 7 0 0 1-14 0zM-18-22a18 18 0 0 1 10-14v14l8 6 8-6v-14a18 18 0 1 1-26 14z"/>
</g>
</svg>`;
}

/**
 * Has the size of the barrier's board, 16 × 3.4. The slanting strokes start and end beyond the
 * upper and lower edges, and the clip path cuts them off flush. Both barriers repeat the id
 * `board`, which is harmless while the two definitions are identical.
 */
const stripes = `
<clipPath id="board"><rect width="16" height="3.4" rx=".6"/></clipPath>
<g clip-path="url(#board)"><path fill="#fff" d="M0 0h16v4H0z"/><path stroke="#F5A83D" stroke-width="2" d="M-1 4.5l5-5.5M4 4.5l5-5.5M9 4.5l5-5.5M14 4.5l5-5.5"/></g>`;

function barrier({ block, leftWall, shadow }: Isometric, x: number, y: number): string {
  // The board is 3.4 high and starts at z = 4, so its upper edge is at 7.4, where the stripes are
  // attached. They lie on the front face at y + 1.2 and must follow the board, or it would cover
  // them. The posts reach z = 5 and so overlap the board by 1.
  return [
    shadow(x, y, 16, 1.2, 0.5),
    block([x + 1.5, y, 0], [1, 1, 5], shades.white),
    block([x + 13.5, y, 0], [1, 1, 5], shades.white),
    block([x, y, 4], [16, 1.2, 3.4], shades.amber, 0.3),
    leftWall(x, y + 1.2, 7.4, stripes),
  ].join('');
}
