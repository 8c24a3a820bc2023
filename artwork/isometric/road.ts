import type { Isometric } from './isometric.ts';

/** Draws a road along an SVG path in ground coordinates. The road ends half its width after the end of the path. */
export function road({ floor }: Isometric, width: number, path: string): string {
  const asphalt = `<path stroke="#4097F3" stroke-width="${width}" stroke-linecap="square" d="${path}"/>`;
  const line = `<path stroke="#fff" stroke-width=".8" stroke-linecap="round" stroke-dasharray="4 3.2" d="${path}"/>`;
  return floor(0, 0, 0, asphalt + line);
}
