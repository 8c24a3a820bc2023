import { isometric } from '../../isometric/isometric.ts';
import { station } from '../../isometric/station.ts';
import { truck } from '../../isometric/truck.ts';

/** The background of the site's poster. The app draws the QR code and the name on the white sheet. */
export default function bg_site_qrcode(): string {
  const iso = isometric(343, 168, 4.3);
  const streets = [-120, -60, 0, 60, 120].map((at) => `M-300 ${at}H300M${at}-300V300`).join('');
  return `<svg xmlns="http://www.w3.org/2000/svg" width="686" height="990">
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="#5AAEFF"/><stop offset=".4" stop-color="#177FF3"/><stop offset="1" stop-color="#0F5FC4"/></linearGradient>
<path fill="url(#sky)" d="M0 0h686v990H0z"/>
${iso.floor(0, 0, 0, `<path stroke="#fff" stroke-opacity=".16" stroke-width="7" d="${streets}"/>`)}
${station(iso, -20, -18)}
${truck(iso, -42, 22, 'right')}
${truck(iso, 22, -42, 'left')}
<rect x="43" y="310" width="600" height="637" rx="28" fill="#fff"/>
</svg>`;
}
