import type { Isometric } from './isometric.ts';

/** Draws an upright panel with rounded corners, such as a phone. `face` is projected onto its left side. */
export function panel(
  { leftWall, scale }: Isometric,
  [x, y, z]: readonly [number, number, number],
  [width, height, thickness]: readonly [number, number, number],
  [front, edge]: readonly [string, string],
  face: string,
): string {
  const outline = `width="${width}" height="${height}" rx="${width / 6}"`;
  const layer = (back: number, content: string) => leftWall(x, y - back, z + height, content);
  // The edge is drawn as many copies of the outline, each shifted by one pixel.
  const copies = Math.ceil(thickness * scale);
  return [
    ...Array.from({ length: copies }, (_, index) =>
      layer(thickness * (1 - index / copies), `<rect ${outline} fill="${edge}"/>`),
    ),
    layer(0, `<rect ${outline} fill="${front}"/>${face}`),
  ].join('');
}
