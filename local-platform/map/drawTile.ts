import sharp from 'sharp';
import { touch, world } from './geometry.ts';
import { drawLabels } from './labels.ts';
import { areas, ways } from './land.ts';
import { loadFonts } from './loadFonts.ts';
import { landmarks } from './places.ts';
import quarter from './quarter.svg?raw';

const streets = { colour: '#FFFFFF', edge: '#DEE1E4', width: 1.5, growth: 1.5 };

/** From the back to the front: px at zoom 13, growth a zoom, first zoom. */
const roads = {
  lanes: { ...streets, width: 0.7, from: 15 },
  streets: { ...streets, from: 13 },
  mainStreets: { ...streets, from: 12 },
  avenue: { colour: '#FFFFFF', edge: '#D3D7DB', width: 3.6, growth: 1.38, from: 11 },
  trunk: { colour: '#FFF3CF', edge: '#EBDCAE', width: 5, growth: 1.35, from: 8 },
  motorway: { colour: '#FBDFA0', edge: '#E8C578', width: 5.6, growth: 1.34, from: 5 },
};

let fonts: Promise<void> | undefined;
const drawn = new Map<string, Promise<Buffer>>();

/** A picture of the ground, twice as fine as its 256 px: phones have such screens. Each is drawn once. */
export function drawTile(zoom: number, column: number, row: number): Promise<Buffer> {
  const key = `${zoom}/${column}/${row}`;
  const picture = drawn.get(key) ?? draw(zoom, column, row);
  // A demonstration may run for days.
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
      // Rivers are as wide as they are, but never too thin to be seen.
      const look = width ? `stroke-width="${Math.max(width, 1.2 * px)}"` : '';
      return kinds.includes(kind) ? `<path d="${path}" ${look}/>` : '';
    });
    return paths.join('');
  };

  /** All towns are made of one quarter of 2520 m; five times as large, its streets are those of the country. */
  const quarters = (part: string, times = 1) => {
    const size = 2520 * times;
    let uses = '';
    for (let x = left - (left % size); x < tile.right; x += size) {
      for (let y = top - (top % size); y < tile.bottom; y += size) {
        uses += `<use href="#${part}" transform="translate(${x} ${y}) scale(${times})"/>`;
      }
    }
    return uses;
  };
  const drawRoads = (kind: keyof typeof roads, draw: (kind: string) => string, times = 1) => {
    const { colour, edge, width, growth, from } = roads[kind];
    if (zoom < from) return '';
    const inner = width * growth ** (zoom - 13);
    const rim = zoom > 11 ? 1.4 : 0.8;
    return `<g stroke="${edge}" stroke-width="${((inner + rim) * px) / times}"><g id="${kind}${times}">${draw(kind)}</g></g>
      <use href="#${kind}${times}" stroke="${colour}" stroke-width="${(inner * px) / times}"/>`;
  };
  const drawStreets = (times = 1) =>
    (['lanes', 'streets', 'mainStreets'] as const)
      .map((kind) => drawRoads(kind, () => quarters(kind, times), times))
      .join('');

  /** Large roads keep them at a distance. */
  const houses =
    zoom < 15
      ? ''
      : `<g fill="#E5E7E9">${quarters('houses')}</g>
        <g fill="#DBEED5">${quarters('gardens')}</g>
        <g stroke="#F0F1F2" stroke-width="60">${shapes('avenue', 'trunk', 'motorway')}</g>`;

  fonts ??= loadFonts(['G0123456789', ...[...landmarks, ...ways].map(({ name }) => name)].join(''));
  await fonts;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512" viewBox="0 0 256 256">
    <defs>${zoom < 12 ? '' : quarter}<clipPath id="town">${shapes('town')}</clipPath></defs>
    <rect width="256" height="256" fill="#F5F6F2"/>
    <svg viewBox="${left} ${top} ${side} ${side}" fill="none" stroke-linejoin="round" stroke-linecap="round">
      ${drawStreets(5)}
      <g fill="#E6EFE0">${shapes('hill')}</g>
      <g fill="#F0F1F2">${shapes('town')}</g>
      <g clip-path="url(#town)">
        ${houses}
        ${drawStreets()}
      </g>
      <g fill="#DBEED5">${shapes('park')}</g>
      <g fill="#C9E1F2">${shapes('lake')}</g>
      <g stroke="#C9E1F2">${shapes('river')}</g>
      ${drawRoads('avenue', shapes)}${drawRoads('trunk', shapes)}${drawRoads('motorway', shapes)}
    </svg>
    <g text-anchor="middle" font-family="Noto Sans SC, Roboto" stroke="#fff" stroke-width="2.4" stroke-linejoin="round" paint-order="stroke">
      ${drawLabels(tile, zoom)}
    </g>
  </svg>`;
  return sharp(Buffer.from(svg)).png({ compressionLevel: 6 }).toBuffer();
}
