/*
 * Puts a large phone, a pump and a truck on a square of land and adds a flat check mark. The
 * phone's picture is the constant `screen`, which `panel` places on its surface. As that constant
 * is defined after the function, the function can't be called before the module has finished
 * loading.
 */
import { ground } from '../../isometric/ground.ts';
import { isometric } from '../../isometric/isometric.ts';
import { page } from '../../isometric/page.ts';
import { panel } from '../../isometric/panel.ts';
import { pump } from '../../isometric/pump.ts';
import { road } from '../../isometric/road.ts';
import { tree } from '../../isometric/tree.ts';
import { truck } from '../../isometric/truck.ts';

/** Redeeming an order: a phone scans the driver's code at the pump. */
export default function splash_guide2(): string {
  const iso = isometric(375, 720, 6.8);
  // The order is the depth: the trees behind, the phone and the pump, the truck on the road, then
  // the trees in front. The phone starts at z = 5, above the ground, so its shadow is drawn
  // separately and before it. The screen has a border of 1.2 on each side of the 24 × 46 panel, so
  // both sizes must change together. The badge uses picture coordinates and comes last to stay on
  // top; its dark circle is 8 lower and serves as a shadow.
  return page(
    ground(iso, -29.5, -29.5, 59),
    road(iso, 12, 'M-23.5 15H23.5'),
    tree(iso, -26, -8, 0.8),
    tree(iso, -25, 1, 0.7),
    iso.shadow(-15, -13, 23, 3),
    panel(iso, [-15, -10, 5], [24, 46, 2.2], ['#F3F8FF', '#0A3A85'], screen),
    pump(iso, 15, -3),
    truck(iso, -4, 11, 'farLeft'),
    tree(iso, -24, 25, 0.8),
    tree(iso, -14, 26, 0.7),
    '<circle cx="508" cy="374" r="46" fill="#083A85" opacity=".25"/><circle cx="508" cy="366" r="46" fill="#fff"/>',
    '<path fill="none" stroke="#177FF3" stroke-width="10" stroke-linecap="round" stroke-linejoin="round" d="M489 367l13 13 26-27"/>',
  );
}

/** The phone's screen: a QR code in a scan frame, the order and a button. */
const screen = `
<rect x="1.2" y="1.2" width="21.6" height="43.6" rx="3" fill="#1269DA"/>
<rect x="4.5" y="10" width="15" height="15" rx="1.6" fill="#fff"/>
<g fill="none" stroke="#0F4FA8" stroke-width=".9">
<path stroke-linejoin="round" d="M6.3 11.8h3v3h-3zM14.7 11.8h3v3h-3zM6.3 20.2h3v3h-3z"/>
<path d="M10.9 12.2h2.2M12 14.2h1.2M6.4 16.2h2.2M10 16.2h3.6M15.2 16.2h2.8M10.9 19.2h1.4M13.8 19.2h1.6M16.8 19.2h1.2M10.9 21.2h2.6M14.8 21.2h1.2M11.6 23h1.6M14.4 23h3.6"/>
</g>
<path fill="none" stroke="#9CD0FF" stroke-width=".9" stroke-linecap="round" d="M3 12.5V10a1.8 1.8 0 0 1 1.8-1.8h2.4M16.8 8.2h2.4A1.8 1.8 0 0 1 21 10v2.5M21 22.5V25a1.8 1.8 0 0 1-1.8 1.8h-2.4M7.2 26.8H4.8A1.8 1.8 0 0 1 3 25v-2.5"/>
<path stroke="#FFB445" stroke-width=".9" stroke-linecap="round" d="M2.8 17.7h18.4"/>
<path stroke="#fff" stroke-width="1.5" stroke-linecap="round" d="M5.3 31.8h8.5"/>
<path stroke="#7DB8FA" stroke-width="1.3" stroke-linecap="round" d="M5.3 34.7h13.4"/>
<rect x="4.5" y="38" width="15" height="3.8" rx="1.9" fill="#fff"/>`;
