/*
 * Sets a station and a truck on a grid of white streets under a pale sky. The streets are flat
 * path data that `iso.floor` puts on the ground, and they come first so that the objects cover
 * them.
 */
import { isometric } from '../../isometric/isometric.ts';
import { station } from '../../isometric/station.ts';
import { truck } from '../../isometric/truck.ts';

/** The header background of the page 我的 for sites without a picture of their own. */
export default function site_default_bg(): string {
  const iso = isometric(530, 192, 3.4);
  // The lines extend 300 units from the middle both ways, far beyond the station and the truck.
  const streets = [-120, -60, 0, 60, 120].map((at) => `M-300 ${at}H300M${at}-300V300`).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="430">
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#9CCBFF"/><stop offset="1" stop-color="#D5E9FF"/></linearGradient>
<path fill="url(#sky)" d="M0 0h750v430H0z"/>
${iso.floor(0, 6, 0, `<path stroke="#fff" stroke-opacity=".5" stroke-width="8" d="${streets}"/>`)}
${station(iso, -22, -30)}
${truck(iso, -14, 12, 'right')}
</svg>`;
}
