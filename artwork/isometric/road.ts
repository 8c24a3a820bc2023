import type { Isometric } from './isometric.ts';

/** A road along an SVG path in ground units; it reaches half its width beyond the path's ends. */
export function road({ floor }: Isometric, width: number, path: string): string {
  const asphalt = `<path stroke="#4097F3" stroke-width="${width}" stroke-linecap="square" d="${path}"/>`;
  const line = `<path stroke="#fff" stroke-width=".8" stroke-linecap="round" stroke-dasharray="4 3.2" d="${path}"/>`;
  return floor(0, 0, 0, asphalt + line);
}
