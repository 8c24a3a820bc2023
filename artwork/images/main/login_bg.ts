/*
 * Lays a grid of streets, a station and a truck over a sky, and lets the scene vanish downwards
 * through a mask. The sky is outside the masked group, so it stays visible where the scene
 * disappears.
 */
import { isometric } from '../../isometric/isometric.ts';
import { station } from '../../isometric/station.ts';
import { truck } from '../../isometric/truck.ts';

/** A pale site on the right. The lower left stays free for the page's title. */
export default function login_bg(): string {
  const iso = isometric(528, 255, 5);
  // One path with five lines in each direction, 60 apart. The line for -60 is `M-300
  // -60H300M-60-300V300`.
  const streets = [-120, -60, 0, 60, 120].map((at) => `M-300 ${at}H300M${at}-300V300`).join('');
  // The mask shows the scene fully down to y = 195 and hides it from y = 455. Opacity is set on
  // the group, so overlapping parts of the station and truck don't shine through each other.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="650">
<defs>
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#BBDCFF"/><stop offset=".9" stop-color="#fff"/></linearGradient>
<linearGradient id="fade" x2="0" y2="1"><stop offset=".3" stop-color="#fff"/><stop offset=".7" stop-color="#fff" stop-opacity="0"/></linearGradient>
<mask id="above"><path fill="url(#fade)" d="M0 0h750v650H0z"/></mask>
</defs>
<path fill="url(#sky)" d="M0 0h750v650H0z"/>
<g mask="url(#above)">
${iso.floor(0, 6, 0, `<path stroke="#fff" stroke-opacity=".55" stroke-width="8" d="${streets}"/>`)}
<g opacity=".5">
${station(iso, -22, -30)}
${truck(iso, -14, 12, 'right')}
</g></g></svg>`;
}
