import { type Box, distance, marksOn, type Spot, touch } from './geometry.ts';
import { ways } from './land.ts';
import type { Lettering } from './lettering.ts';
import { landmarks } from './places.ts';

interface Look {
  size: number;
  colour: string;
  /** First and last zoom level at which the label is shown. */
  from?: number;
  to?: number;
  /** Whether the text is below a dot. At low zoom levels, this applies to all labels. */
  hasDot?: boolean;
  /** SVG attributes of a sign around the text. */
  sign?: string;
}

const sign = 'stroke="#79BAA0" stroke-width="6"';
const road = { size: 10, colour: '#96989B' };
const water = { size: 10.5, colour: '#7FAACB' };

/** If two labels overlap, the one whose kind comes first here is shown. */
const looks: Record<string, Look> = {
  capital: { size: 15, colour: '#646C7D', to: 11 },
  city: { size: 13, colour: '#737B8C', to: 12 },
  district: { size: 12, colour: '#7F8797', to: 14 },
  quarter: { size: 11.5, colour: '#8A91A0', to: 15 },
  sight: { size: 10.5, colour: '#8A91A0', hasDot: true },
  shield: { size: 8.5, colour: '#FFFFFF', from: 8, hasDot: false, sign },
  park: { size: 10.5, colour: '#7FAA87' },
  lake: water,
  river: { ...water, from: 10 },
  motorway: { ...road, from: 12 },
  trunk: { ...road, from: 12 },
  avenue: { ...road, from: 13 },
  street: { ...road, from: 15 },
  village: { size: 10, colour: '#959BA8' },
  shop: { size: 10, colour: '#959BA8', hasDot: true },
};

/** Returns a label at a position or, with `turn`, along a line. Lengths are in px. */
function newLabel(look: Look, text: string, { x, y }: Spot, turn?: number) {
  const { size, colour, hasDot, sign } = look;
  // Along a steep line, the characters are below each other.
  const isSteep = turn !== undefined && Math.abs(turn) > 45;
  const reach = [text.length * size * 0.6, size * (hasDot ? 1.5 : 0.65)];
  const [right = 0, bottom = 0] = isSteep ? reach.reverse() : reach;
  const draw = (write: Lettering) => {
    const parts = turn === undefined ? [text] : [...text];
    const letters = parts.map((part, i) => {
      const along = (i - (parts.length - 1) / 2) * size * 1.25;
      const [across, down] = isSteep ? [0, along] : [along, hasDot ? size : 0];
      return write(part, size, across, down + size * 0.36);
    });
    const angle = isSteep ? turn - 90 * Math.sign(turn) : (turn ?? 0);
    return `<g transform="translate(${x} ${y}) rotate(${angle})" fill="${colour}">
      <circle r="${hasDot ? 2.4 : 0}" stroke-width="1"/>
      <path d="${letters.join('')}" ${sign ?? ''}/>
    </g>`;
  };
  return { box: { left: x - right, top: y - bottom, right: x + right, bottom: y + bottom }, draw };
}

/**
 * Returns the labels of a tile. The result is the same for neighbouring tiles, so labels across an edge are
 * complete.
 */
export function drawLabels(tile: Box, zoom: number, lettering: Lettering): string {
  const px = (tile.right - tile.left) / 256;
  const frame = { left: 0, top: 0, right: 256, bottom: 256 };
  const near = ways.filter(({ box }) => touch(box, tile, 250 * px));
  const middle = { x: (tile.left + tile.right) / 2, y: (tile.top + tile.bottom) / 2 };
  const shown = landmarks.filter(({ spot, from }) => zoom >= from && distance(spot, middle) < 700 * px);
  const labelsOf = (kindToLabel: string, look: Look) => {
    const write = (text: string, { x, y }: Spot, turn?: number) =>
      newLabel(
        { hasDot: zoom < 9, ...look },
        text,
        { x: (x - tile.left) / px, y: (y - tile.top) / px },
        turn,
      );
    const places = shown.filter(({ kind }) => kind === kindToLabel);
    const along = near.filter(({ kind }) => kind === kindToLabel);
    const signed = near.filter(({ code }) => code && kindToLabel === 'shield');
    return [
      ...places.map(({ name, spot }) => write(name, spot)),
      ...along.flatMap(({ name, line }) => marksOn(line, 380 * px).map((at) => write(name, at, at.turn))),
      ...signed.flatMap(({ code = '', line }) =>
        marksOn(line, 380 * px, 40 * px).map((at) => write(code, at)),
      ),
    ];
  };
  const labels = Object.entries(looks)
    .filter(([, { from = 0, to = 18 }]) => zoom >= from && zoom <= to)
    .flatMap(([kind, look]) => labelsOf(kind, look))
    .filter(({ box }) => touch(box, frame, 250));
  return labels
    .filter(({ box }, i) => touch(box, frame) && !labels.slice(0, i).some((one) => touch(box, one.box, 3)))
    .map(({ draw }) => draw(lettering))
    .join('');
}
