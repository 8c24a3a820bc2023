import { mark } from '../mark.ts';
import type { Isometric } from './isometric.ts';

/** Draws the app's logo as a map pin above the given position. */
export function pin({ at, floor }: Isometric, x: number, y: number, z: number): string {
  return `
${floor(x, y, z, '<circle r="3.6" fill="#177FF3" opacity=".25"/><circle r="1.8" fill="#177FF3" opacity=".45"/>')}
<g transform="translate(${at(x, y, z + 14)}) scale(1.5) translate(-50 -97)">${mark}</g>`;
}
