import { isometric } from './isometric/isometric.ts';
import { station } from './isometric/station.ts';

/** Draws the site with a badge for its relation to a route. */
export function cooperationScene(ground: string, accent: string, sign: string): string {
  const iso = isometric(125, 98, 3);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="267" height="187">
<ellipse cx="133" cy="112" rx="128" ry="70" fill="${ground}"/>
${station(iso, -19, -12)}
<g transform="translate(210 52)">
<circle r="29" fill="${accent}" stroke="#fff" stroke-width="5"/>
${sign}
</g></svg>`;
}
