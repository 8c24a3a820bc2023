import sharp from 'sharp';
import { countrysideIn } from './countryside.ts';
import { type Box, boxAround, metre, type Spot, touch } from './geometry.ts';
import { labelsOn, mapTexts } from './labels.ts';
import type { Road } from './land.ts';
import { loadFonts } from './loadFonts.ts';
import { hills, lakes, parks, rivers, roads, towns } from './shapes.ts';
import { blocksIn, contentOf, type Path } from './streets.ts';

const size = 256;

const colours = {
  ground: '#F5F6F2',
  hill: '#E6EFE0',
  town: '#F0F1F2',
  park: '#DBEED5',
  water: '#C9E1F2',
  house: '#E7E8EA',
  houseEdge: '#DCDEE1',
  street: '#FFFFFF',
  streetEdge: '#DEE1E4',
};

/** From the back to the front: fill, edge, px at zoom 13, growth a zoom, first zoom. */
const looks = {
  avenue: { fill: '#FFFFFF', edge: '#D3D7DB', width: 3.6, growth: 1.38, from: 11 },
  trunk: { fill: '#FFF3CF', edge: '#EBDCAE', width: 5, growth: 1.35, from: 8 },
  motorway: { fill: '#FBDFA0', edge: '#E8C578', width: 5.6, growth: 1.34, from: 5 },
} satisfies Record<Road['kind'], unknown>;

/** From the back to the front. */
const areas = [
  { shapes: hills, colour: colours.hill, from: 0 },
  { shapes: towns, colour: colours.town, from: 8 },
  { shapes: parks, colour: colours.park, from: 10 },
  { shapes: lakes, colour: colours.water, from: 9 },
];

let loaded: Promise<void> | undefined;
const fonts = () => {
  loaded ??= loadFonts(mapTexts);
  return loaded;
};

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
  const scale = size * 2 ** zoom;
  const edge = 24 / scale;
  const tile: Box = {
    left: (column * size) / scale,
    top: (row * size) / scale,
    right: ((column + 1) * size) / scale,
    bottom: ((row + 1) * size) / scale,
  };
  const place = ({ x, y }: Spot) =>
    `${((x - tile.left) * scale).toFixed(1)} ${((y - tile.top) * scale).toFixed(1)}`;
  const path = (line: Path) => `M${line.map(place).join('L')}`;
  /** Only what is in sight of it: at zoom 18 a motorway is a million px long. */
  const visible = (line: Path) => {
    let text = '';
    let isDrawing = false;
    for (let i = 1; i < line.length; i++) {
      const piece = [line[i - 1], line[i]] as [Spot, Spot];
      const isVisible = touch(boxAround(piece), tile, edge * 2);
      if (isVisible) text += isDrawing ? `L${place(piece[1])}` : path(piece);
      isDrawing = isVisible;
    }
    return text;
  };
  const fill = (shapes: readonly Path[], colour: string, more = '') =>
    `<path d="${shapes.map((shape) => `${path(shape)}Z`).join('')}" fill="${colour}" ${more}/>`;
  const stroke = (d: string, colour: string, width: number) =>
    d && `<path d="${d}" stroke="${colour}" stroke-width="${width.toFixed(2)}"/>`;
  const parts: string[] = [];

  for (const { shapes, colour, from } of areas) {
    const seen = shapes.filter(({ box }) => zoom >= from && touch(box, tile)).map(({ line }) => line);
    parts.push(fill(seen, colour));
  }
  const country = zoom >= 12 ? countrysideIn(tile) : [];
  const villages = country.flatMap(({ village }) => village ?? []);
  const grounds = villages.map(({ ground }) => ground);
  parts.push(fill(grounds, colours.town));
  const blocks = zoom >= 12 ? blocksIn(tile) : [];
  const contents = zoom >= 15 ? blocks.map(contentOf) : [];
  const greens = contents.flatMap((one) => one.greens);
  parts.push(fill(greens, colours.park));
  if (zoom >= 15) {
    const houses = [...contents, ...villages].flatMap((one) => one.houses);
    parts.push(fill(houses, colours.house, `stroke="${colours.houseEdge}" stroke-width="0.6"`));
  }
  const ways = country.flatMap((one) => one.roads.map(path)).join('');
  const wayWidth = 1.7 * 1.5 ** (zoom - 13);
  parts.push(stroke(ways, colours.streetEdge, wayWidth + 1.2), stroke(ways, colours.street, wayWidth));

  for (const { width, line, box } of rivers) {
    if (touch(box, tile, edge + width * metre)) {
      parts.push(stroke(visible(line), colours.water, Math.max(width * metre * scale, zoom > 8 ? 1.6 : 0.9)));
    }
  }
  const streets = blocks.flatMap((one) => one.streets).filter(({ isMain }) => isMain || zoom > 12);
  const small = [
    { lines: contents.flatMap((one) => one.lanes), width: 1.6 * 1.6 ** (zoom - 15) },
    { lines: streets.map(({ line }) => line), width: 1.5 * 1.5 ** (zoom - 13) },
  ].map(({ lines, width }) => ({ d: lines.map(path).join(''), width }));
  const large = (['avenue', 'trunk', 'motorway'] as const).flatMap((kind) => {
    const { edge: rim, width, growth, from, ...look } = looks[kind];
    if (zoom < from) return [];
    const d = roads
      .filter((road) => road.kind === kind && touch(road.box, tile, edge))
      .map(({ line }) => visible(line))
      .join('');
    return { d, fill: look.fill, rim, width: width * growth ** (zoom - 13) };
  });
  const rim = zoom > 11 ? 1.4 : 0.8;
  for (const { d, width } of small) parts.push(stroke(d, colours.streetEdge, width + rim));
  for (const { d, width } of small) parts.push(stroke(d, colours.street, width));
  for (const road of large) parts.push(stroke(road.d, road.rim, road.width + rim));
  for (const road of large) parts.push(stroke(road.d, road.fill, road.width));

  const [left, top] = [column * size, row * size];
  const texts = labelsOn(tile, zoom).map((label) => label.draw(left, top));
  if (texts.length > 0) await fonts();

  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${2 * size}" height="${2 * size}" viewBox="0 0 ${size} ${size}"><rect width="${size}" height="${size}" fill="${colours.ground}"/><g fill="none" stroke-linejoin="round" stroke-linecap="round">${parts.join('')}</g><g text-anchor="middle" font-family="Noto Sans SC" stroke="#fff" stroke-width="2.4" stroke-linejoin="round" paint-order="stroke">${texts.join('')}</g></svg>`;
  return sharp(Buffer.from(svg)).png({ compressionLevel: 6 }).toBuffer();
}
