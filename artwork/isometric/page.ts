/*
 * Builds the page's SVG from back to front: sky, glow, a faint street grid, then the given parts
 * in argument order. The grid has its own projection with the origin (375, 700) and the scale 4.8.
 * Parts arrive as finished markup, so they line up with the streets only if they were drawn with
 * the same values.
 */
import { isometric } from './isometric.ts';

/** Draws the background of a full-screen page. The lower third stays dark, because the page shows text there. */
export function page(...parts: string[]): string {
  // Seven streets in each direction, 80 ground units apart. Their ends at ±300 lie far outside the
  // mask's radius, so they fade out before they stop.
  const streets = [-250, -170, -90, -10, 70, 150, 230].map((at) => `M-300 ${at}H300M${at}-300V300`).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1624">
<defs>
<linearGradient id="sky" x2="0" y2="1">
<stop stop-color="#1B74E4"/><stop offset=".4" stop-color="#2E92FB"/><stop offset=".64" stop-color="#1466D6"/>
<stop offset=".82" stop-color="#0B4198"/><stop offset="1" stop-color="#08337C"/>
</linearGradient>
<radialGradient id="glow"><stop stop-color="#8FCBFF" stop-opacity=".5"/><stop offset="1" stop-color="#8FCBFF" stop-opacity="0"/></radialGradient>
<radialGradient id="near" gradientUnits="userSpaceOnUse" cx="375" cy="640" r="520"><stop offset=".3" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient>
<mask id="around"><path fill="url(#near)" d="M0 0h750v1624H0z"/></mask>
</defs>
<path fill="url(#sky)" d="M0 0h750v1624H0z"/>
<ellipse cx="375" cy="640" rx="540" ry="440" fill="url(#glow)"/>
<g mask="url(#around)">
${isometric(375, 700, 4.8).floor(0, 0, 0, `<path stroke="#fff" stroke-opacity=".14" stroke-width="6" d="${streets}"/>`)}
</g>
${parts.join('')}
</svg>`;
}
