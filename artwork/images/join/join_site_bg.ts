/*
 * Joins a central square of land to four outer pieces by bridges, with the site in the middle. The
 * arguments of `page` are in drawing order: the two rear arms, the centre with the station, then
 * the two front arms. Therefore the roads are also drawn in two parts.
 */
import { ground } from '../../isometric/ground.ts';
import { isometric } from '../../isometric/isometric.ts';
import { page } from '../../isometric/page.ts';
import { pin } from '../../isometric/pin.ts';
import { road } from '../../isometric/road.ts';
import { shades } from '../../isometric/shades.ts';
import { station } from '../../isometric/station.ts';
import { truck } from '../../isometric/truck.ts';

/** A site with trucks that come from all directions. */
export default function join_site_bg(): string {
  const iso = isometric(375, 670, 4.7);
  // The top is at z = 0, level with the land. Bridges reach slightly under or over the
  // neighbouring pieces, which leaves no gap: the first spans y from -37 to -23, while the land
  // ends at -35 and resumes at -25.
  const bridge = (x: number, y: number, width: number, depth: number) =>
    iso.block([x, y, -3], [width, depth, 3], shades.light);
  return page(
    ground(iso, -12, -71, 24, 36),
    ground(iso, -71, -12, 36, 24),
    bridge(-6, -37, 12, 14),
    bridge(-37, -6, 14, 12),
    ground(iso, -25, -25, 50),
    road(iso, 10, 'M0-64V-20M-64 0H-20'),
    truck(iso, -4, -68, 'left'),
    truck(iso, -68, -4, 'right'),
    station(iso, -20, -20),
    pin(iso, -1, 3, 19.6),
    ground(iso, 35, -12, 36, 24),
    ground(iso, -12, 35, 24, 36),
    bridge(24, -6, 13, 12),
    bridge(-6, 24, 12, 13),
    road(iso, 10, 'M22 0H64M0 22V64'),
    truck(iso, 40, -4, 'farLeft'),
    truck(iso, -4, 40, 'farRight'),
  );
}
