import type { CSSProperties } from 'react';
import type { Colour } from './palette.ts';

const weights = { '': undefined, Regular: 400, Medium: 500, Semibold: 600, Bold: 700 } as const;

/** A colour, a size in design units and perhaps a weight: `ink28`, `white36Semibold`. */
export type TextStyle = `${Colour}${number}${keyof typeof weights}`;

const made = new Map<TextStyle, CSSProperties>();

/** The style that a name describes; without a weight the text keeps that of its surroundings. */
export function textStyle(name: TextStyle): CSSProperties {
  let style = made.get(name);
  if (!style) {
    const [, colour, size, weight] = /^(\D+)(\d+)(.*)$/.exec(name) as unknown as [string, Colour, string, ''];
    style = { color: `var(--${colour})`, fontSize: `calc(${size} * var(--f))`, fontWeight: weights[weight] };
    made.set(name, style);
  }
  return style;
}
