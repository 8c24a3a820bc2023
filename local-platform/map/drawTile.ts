import sharp from 'sharp';
import { distance, touch, world } from './geometry.ts';
import { drawLabels } from './labels.ts';
import { areas, ways } from './land.ts';
import { type Lettering, loadLettering } from './lettering.ts';
import quarter from './quarter.svg?raw';
import { villages } from './villages.ts';

const streets = { colour: '#FFFFFF', edge: '#DEE1E4', width: 1.5, growth: 1.5 };

/**
 * From the background to the foreground. Widths are in px at zoom 13; `growth` is the factor per zoom level,
 * `from` the first level.
 */
const roads = {
  lanes: { ...streets, width: 0.7, from: 15 },
  streets: { ...streets, from: 13 },
  mainStreets: { ...streets, from: 12 },
  countryLanes: { ...streets, from: 12 },
  avenue: { colour: '#FFFFFF', edge: '#D3D7DB', width: 3.6, growth: 1.38, from: 11 },
  trunk: { colour: '#FFF3CF', edge: '#EBDCAE', width: 5, growth: 1.35, from: 8 },
  motorway: { colour: '#FBDFA0', edge: '#E8C578', width: 5.6, growth: 1.34, from: 5 },
};

let lettering: Promise<Lettering> | undefined;
const drawn = new Map<string, Promise<Buffer>>();

/**
 * Returns the picture of a map tile. It has twice the resolution of its 256 px, for the screens of phones.
 * Each tile is drawn only once.
 */
export function drawTile(zoom: number, column: number, row: number): Promise<Buffer> {
  const key = `${zoom}/${column}/${row}`;
  const picture = drawn.get(key) ?? draw(zoom, column, row);
  // Limits the memory, because a demonstration may run for days.
  if (drawn.size > 4000) drawn.clear();
  drawn.set(key, picture);
  return picture;
}

async function draw(zoom: number, column: number, row: number): Promise<Buffer> {
  const side = world / 2 ** zoom;
  const px = side / 256;
  const [left, top] = [column * side, row * side];
  const tile = { left, top, right: left + side, bottom: top + side };
  const near = [...areas, ...ways].filter(({ box, width = 0 }) => touch(box, tile, width + 50 * px));
  const shapes = (...kinds: string[]) => {
    const paths = near.map(({ kind, path, width }) => {
      // Rivers have their real width, but are never too thin to be visible.
      const look = width ? `stroke-width="${Math.max(width, 1.2 * px)}"` : '';
      return kinds.includes(kind) ? `<path d="${path}" ${look}/>` : '';
    });
    return paths.join('');
  };

  const size = 2520;
  const [west, north] = [left - (left % size), top - (top % size)];
  // In two steps, because a single number would be rounded to 2 m, and roads would break at the edges of tiles.
  const shift = `translate(${west - left} ${north - top}) translate(${-west} ${-north})`;

  /** All towns consist of copies of the same quarter, `size` metres wide. */
  const quarters = (part: string) => {
    let uses = '';
    for (let x = west; x < tile.right; x += size) {
      for (let y = north; y < tile.bottom; y += size) {
        uses += `<use href="#${part}" transform="translate(${x} ${y})"/>`;
      }
    }
    return uses;
  };
  const drawRoads = (kind: keyof typeof roads, draw: (kind: string) => string) => {
    const { colour, edge, width, growth, from } = roads[kind];
    if (zoom < from) return '';
    const inner = width * growth ** (zoom - 13);
    const rim = zoom > 11 ? 1.4 : 0.8;
    return `<g stroke="${edge}" stroke-width="${(inner + rim) * px}"><g id="${kind}Here">${draw(kind)}</g></g>
      <use href="#${kind}Here" stroke="${colour}" stroke-width="${inner * px}"/>`;
  };

  /** The area around large roads stays free. */
  const houses =
    zoom < 15
      ? ''
      : `<g fill="#E5E7E9">${quarters('houses')}</g>
        <g fill="#DBEED5">${quarters('gardens')}</g>
        <g stroke="#F0F1F2" stroke-width="60">${shapes('avenue', 'trunk', 'motorway')}</g>`;

  // Villages are only visible when zoomed in. Their lanes are up to 5 km long.
  const reach = zoom < 12 ? 0 : 5200 + 0.75 * side;
  const middle = { x: left + side / 2, y: top + side / 2 };
  const country = villages.filter(({ spot }) => distance(spot, middle) < reach);
  const rows = country.map(({ spot: { x, y } }) => `<use href="#village" x="${x}" y="${y}"/>`).join('');

  lettering ??= loadLettering();
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512" viewBox="0 0 256 256">
    <defs>${zoom < 12 ? '' : quarter}<clipPath id="town">${shapes('town')}</clipPath></defs>
    <rect width="256" height="256" fill="#F5F6F2"/>
    <g transform="scale(${1 / px}) ${shift}" fill="none" stroke-linejoin="round" stroke-linecap="round">
      <path d="${country.map(({ spot: { x, y } }) => `M${x - 80} ${y}h160`).join('')}" stroke="#F0F1F2" stroke-width="340"/>
      <g stroke="#E5E7E9" stroke-width="14" stroke-dasharray="26 14" stroke-linecap="butt">${zoom < 15 ? '' : rows}</g>
      ${drawRoads('countryLanes', () => `<path d="${country.map(({ path }) => path).join('')}"/>`)}
      <g fill="#E6EFE0">${shapes('hill')}</g>
      <g fill="#F0F1F2">${shapes('town')}</g>
      <g clip-path="url(#town)">
        ${houses}
        ${drawRoads('lanes', quarters)}${drawRoads('streets', quarters)}${drawRoads('mainStreets', quarters)}
      </g>
      <g fill="#DBEED5">${shapes('park')}</g>
      <g fill="#C9E1F2">${shapes('lake')}</g>
      <g stroke="#C9E1F2">${shapes('river')}</g>
      ${drawRoads('avenue', shapes)}${drawRoads('trunk', shapes)}${drawRoads('motorway', shapes)}
    </g>
    <g stroke="#fff" stroke-width="2.4" stroke-linejoin="round" paint-order="stroke">
      ${drawLabels(tile, zoom, await lettering)}
    </g>
  </svg>`;
  return sharp(Buffer.from(svg)).png({ compressionLevel: 6 }).toBuffer();
}
