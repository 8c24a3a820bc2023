import { countrysideIn } from './countryside.ts';
import { type Box, boxAround, chance, distance, type Spot, spotOf, touch } from './geometry.ts';
import { type Name, names } from './land.ts';
import { landmarks, placeTexts } from './places.ts';
import { lakes, parks, rivers, roads } from './shapes.ts';
import { blocksIn, type Path } from './streets.ts';

/** What is written on the map: of two that overlap, only the one of the lower rank stands. */
interface Label {
  rank: number;
  /** All lengths are px from the north-west end of the world. */
  box: Box;
  /** Draws it, seen from this corner. */
  draw: (left: number, top: number) => string;
}

interface Look {
  size: number;
  colour: string;
  weight?: number;
}

const looks = {
  capital: { size: 15, colour: '#646C7D', weight: 600 },
  city: { size: 13, colour: '#737B8C' },
  district: { size: 12, colour: '#7F8797' },
  quarter: { size: 11.5, colour: '#8A91A0' },
  sight: { size: 10.5, colour: '#8A91A0' },
} satisfies Record<Name['kind'], Look>;
const ranks = ['capital', 'city', 'district', 'quarter', 'sight'];
const waterLook = { size: 10.5, colour: '#7FAACB' };
const parkLook = { size: 10.5, colour: '#7FAA87' };
const placeLook = { size: 10, colour: '#959BA8' };
const roadLook = { size: 10, colour: '#96989B' };

const letters = (text: string, x: number, y: number, { size, colour, weight = 500 }: Look, more = '') =>
  `<text x="${x.toFixed(1)}" y="${(y + size * 0.36).toFixed(1)}" font-size="${size}" font-weight="${weight}" fill="${colour}" ${more}>${text}</text>`;

/** A text around its middle. */
function around({ x, y }: Spot, text: string, look: Look, rank: number): Label {
  const [width, height] = [text.length * look.size, look.size * 1.3];
  return {
    rank,
    box: { left: x - width / 2, right: x + width / 2, top: y - height / 2, bottom: y + height / 2 },
    draw: (left, top) => letters(text, x - left, y - top, look),
  };
}

/** A text with a dot at its place, above it. */
function pinned({ x, y }: Spot, text: string, look: Look, rank: number): Label {
  const label = around({ x, y: y + look.size }, text, look, rank);
  return {
    rank,
    box: { ...label.box, top: y - 4 },
    draw: (left, top) =>
      `<circle cx="${(x - left).toFixed(1)}" cy="${(y - top).toFixed(1)}" r="2.4" fill="${look.colour}" stroke="#fff"/>${label.draw(left, top)}`,
  };
}

/** The sign of a motorway. */
function shield({ x, y }: Spot, code: string): Label {
  const [width, height] = [code.length * 5.4 + 6, 12];
  const box = { left: x - width / 2, right: x + width / 2, top: y - height / 2, bottom: y + height / 2 };
  return {
    rank: 5,
    box,
    draw: (left, top) =>
      `<rect x="${(box.left - left).toFixed(1)}" y="${(box.top - top).toFixed(1)}" width="${width}" height="${height}" rx="2.5" fill="#79BAA0" stroke="#fff" stroke-width="0.8"/>${letters(code, x - left, y - top, { size: 8.5, colour: '#fff', weight: 700 }, 'font-family="Roboto" stroke="none"')}`,
  };
}

/** A text that follows a line: it reads from left to right, or down where the line is steep. */
function along(line: Path, middle: number, text: string, look: Look, rank: number): Label {
  const step = look.size * 1.25;
  const ends = [-1, 1].map((side) => spotAt(line, middle + (side * text.length * step) / 2));
  const [start, end] = ends as [Spot, Spot];
  const isSteep = Math.abs(end.y - start.y) > Math.abs(end.x - start.x);
  const isBackwards = isSteep ? end.y < start.y : end.x < start.x;
  const turn = (Math.atan2(end.y - start.y, end.x - start.x) * 180) / Math.PI;
  const angle = turn - (isBackwards ? 180 : 0) - (isSteep ? 90 : 0);
  const characters = [...text].map((character, i) => {
    const place = (i - (text.length - 1) / 2) * step;
    return { character, ...spotAt(line, middle + (isBackwards ? -place : place)) };
  });
  const { left, top, right, bottom } = boxAround(characters);
  const half = look.size / 2;
  return {
    rank,
    box: { left: left - half, top: top - half, right: right + half, bottom: bottom + half },
    draw: (fromLeft, fromTop) =>
      characters
        .map(({ character, x, y }) => {
          const [across, down] = [(x - fromLeft).toFixed(1), (y - fromTop).toFixed(1)];
          return letters(
            character,
            0,
            0,
            look,
            `transform="translate(${across} ${down}) rotate(${angle.toFixed(1)})"`,
          );
        })
        .join(''),
  };
}

/** The place so far along the line. */
function spotAt(line: Path, length: number): Spot {
  let left = length;
  for (let i = 1; i < line.length; i++) {
    const [a, b] = [line[i - 1], line[i]] as [Spot, Spot];
    const piece = distance(a, b);
    if (left <= piece || i === line.length - 1) {
      const share = piece && left / piece;
      return { x: a.x + (b.x - a.x) * share, y: a.y + (b.y - a.y) * share };
    }
    left -= piece;
  }
  return line[0] as Spot;
}

const areas = [
  ...parks.map((park) => ({ ...park, look: parkLook })),
  ...lakes.map((lake) => ({ ...lake, look: waterLook })),
];

/** Names along a line: the first zoom, and how many px lie between two of them. */
const ways = [
  ...roads.map((road) => ({ ...road, look: roadLook, from: road.kind === 'avenue' ? 13 : 12, every: 380 })),
  ...rivers.map((river) => ({ ...river, code: undefined, look: waterLook, from: 10, every: 700 })),
];

/** All that could be written in the area at this zoom. */
function labelsIn(area: Box, zoom: number): Label[] {
  const scale = 256 * 2 ** zoom;
  const toPx = ({ x, y }: Spot) => ({ x: x * scale, y: y * scale });
  const isNear = (spot: Spot) => touch(area, boxAround([spot]));
  const found: Label[] = [];

  for (const { kind, name, from, to, ...point } of names) {
    const spot = spotOf(point);
    if (zoom < from || zoom > to || !isNear(spot)) continue;
    const write = kind === 'sight' || zoom < 9 ? pinned : around;
    found.push(write(toPx(spot), name, looks[kind], ranks.indexOf(kind)));
  }
  for (const { name, box, look } of areas) {
    const middle = { x: (box.left + box.right) / 2, y: (box.top + box.bottom) / 2 };
    if (name && zoom >= 13 && isNear(middle)) found.push(around(toPx(middle), name, look, 6));
  }
  for (const [place, { name, code, line, box, look, from, every }] of ways.entries()) {
    if (!touch(area, box)) continue;
    const drawn = line.map(toPx);
    const length = drawn.reduce((sum, spot, i) => sum + distance(spot, drawn[i - 1] ?? spot), 0);
    const isInArea = ({ x, y }: Spot) => isNear({ x: x / scale, y: y / scale });
    for (let middle = every / 2; middle < length; middle += every) {
      if (zoom >= from && length > every / 2 && isInArea(spotAt(drawn, middle))) {
        found.push(along(drawn, middle, name, look, 7 + place / 100));
      }
      const sign = spotAt(drawn, middle - every / 4);
      if (code && zoom >= 8 && isInArea(sign)) found.push(shield(sign, code));
    }
  }
  if (zoom === 13 || zoom === 14) {
    for (const { village } of countrysideIn(area)) {
      if (village) found.push(around(toPx(village.spot), village.name, placeLook, 8.5));
    }
  }
  if (zoom >= 15) {
    for (const { title, spot } of landmarks()) {
      if (isNear(spot) && (zoom > 15 || title.length < 7)) {
        found.push(pinned(toPx(spot), title, placeLook, 9 + chance(spot.x * 2 ** 31)));
      }
    }
  }
  if (zoom >= 16) {
    for (const { column, row, streets } of blocksIn(area)) {
      // A name for each second piece is enough.
      if ((column + row) % 2) continue;
      for (const { name, line } of streets) {
        const drawn = line.map(toPx);
        found.push(along(drawn, distance(...(drawn as [Spot, Spot])) / 2, name, roadLook, 10));
      }
    }
  }
  return found;
}

/** Those that can be seen on a tile. Its neighbours come to the same answer, so that no text is cut in two. */
export function labelsOn(tile: Box, zoom: number): Label[] {
  const scale = 256 * 2 ** zoom;
  const reach = 200 / scale;
  const area = {
    left: tile.left - reach,
    top: tile.top - reach,
    right: tile.right + reach,
    bottom: tile.bottom + reach,
  };
  const all = labelsIn(area, zoom);
  const seen = {
    left: tile.left * scale,
    top: tile.top * scale,
    right: tile.right * scale,
    bottom: tile.bottom * scale,
  };
  return all.filter(
    (label) =>
      touch(label.box, seen, 2) &&
      all.every((other) => other === label || other.rank > label.rank || !touch(label.box, other.box, 3)),
  );
}

/** All characters that labels can have. */
export const mapTexts =
  [...names, ...roads, ...rivers, ...parks, ...lakes].map(({ name }) => name).join('') + placeTexts;
