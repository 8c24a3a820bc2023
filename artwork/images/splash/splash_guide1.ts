/*
 * Composes a square of land from objects that share one `iso`. The arguments of `page` run from
 * back to front, so an object added here must be placed by its depth and not by its kind.
 */
import { ground } from '../../isometric/ground.ts';
import { house } from '../../isometric/house.ts';
import { isometric } from '../../isometric/isometric.ts';
import { page } from '../../isometric/page.ts';
import { pin } from '../../isometric/pin.ts';
import { road } from '../../isometric/road.ts';
import { station } from '../../isometric/station.ts';
import { tree } from '../../isometric/tree.ts';
import { truck } from '../../isometric/truck.ts';

/** The site on the map, with roads and trucks. */
export default function splash_guide1(): string {
  const iso = isometric(375, 690, 4.8);
  // The road's four lines stop around the crossing at (25, 14). They leave x from 19 to 31 and y
  // from 8 to 20 open, a square of 12, the same number that `road` receives.
  return page(
    ground(iso, -42, -42, 84),
    road(iso, 12, 'M-36 14H19M31 14H36M25-36V8M25 20V36'),
    station(iso, -35, -35),
    pin(iso, -16, -12, 19.6),
    house(iso, [34, -36], [6, 9, 16]),
    house(iso, [34, -24], [6, 9, 9]),
    truck(iso, 21, -17, 'left'),
    tree(iso, 37, 0, 0.85),
    truck(iso, -36, 10, 'right'),
    house(iso, [-37, 27], [10, 10, 8]),
    tree(iso, -21, 35),
    tree(iso, -12, 33, 0.85),
    tree(iso, -2, 36),
    tree(iso, 9, 33, 0.85),
    tree(iso, 36, 26),
    tree(iso, 35, 35, 0.85),
  );
}
