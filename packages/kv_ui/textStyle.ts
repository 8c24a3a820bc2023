import type { CSSProperties } from 'react';
import type { Colour } from './palette.ts';

const faces = {
  '': {},
  Regular: { fontWeight: 400 },
  Medium: { fontWeight: 500 },
  Semibold: { fontWeight: 600 },
  Bold: { fontWeight: 700 },
  /** For figures that are to catch the eye; what it lacks comes from the app's usual font. */
  Roboto: {
    fontFamily: 'Roboto-Bold, Noto_Sans_SC, Noto_Sans_SC_rest, "PingFang SC", sans-serif',
    fontWeight: 700,
  },
} satisfies Record<string, CSSProperties>;

/** A colour, a size in design units and perhaps a face: `ink28`, `white36Semibold`, `orange56Roboto`. */
export type TextStyle = `${Colour}${number}${keyof typeof faces}`;

const made = new Map<TextStyle, CSSProperties>();

/** The style that a name describes; without a face the text keeps that of its surroundings. */
export function textStyle(name: TextStyle): CSSProperties {
  let style = made.get(name);
  if (!style) {
    const [, colour, size, face] = /^(\D+)(\d+)(.*)$/.exec(name) as unknown as [string, Colour, string, ''];
    style = { color: `var(--${colour})`, fontSize: `calc(${size} * var(--f))`, ...faces[face] };
    made.set(name, style);
  }
  return style;
}
