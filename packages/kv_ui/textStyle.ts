import type { CSSProperties } from 'react';
import type { Colour } from './palette.ts';

const faces = {
  '': {},
  Regular: { fontWeight: 400 },
  Medium: { fontWeight: 500 },
  Semibold: { fontWeight: 600 },
  Bold: { fontWeight: 700 },
  /** For emphasised numbers. Characters that this font lacks use the app's normal font. */
  Roboto: {
    fontFamily: 'Roboto-Bold, Noto_Sans_SC, Noto_Sans_SC_rest, "PingFang SC", sans-serif',
    fontWeight: 700,
  },
} satisfies Record<string, CSSProperties>;

/** A colour, a size in design units and optionally a font: `ink28`, `white36Semibold`, `orange56Roboto`. */
export type TextStyle = `${Colour}${number}${keyof typeof faces}`;

const made = new Map<TextStyle, CSSProperties>();

/** Returns the CSS properties for this name. If it contains no font, the text inherits the font. */
export function textStyle(name: TextStyle): CSSProperties {
  let style = made.get(name);
  if (!style) {
    const [, colour, size, face] = /^(\D+)(\d+)(.*)$/.exec(name) as unknown as [string, Colour, string, ''];
    style = { color: `var(--${colour})`, fontSize: `calc(${size} * var(--f))`, ...faces[face] };
    made.set(name, style);
  }
  return style;
}
