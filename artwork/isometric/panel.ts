import type { Isometric } from './isometric.ts';

/** A standing panel with rounded corners, such as a phone. `face` is drawn on its left side, in ground units. */
export function panel(
  { leftWall, scale }: Isometric,
  [x, y, z]: readonly [number, number, number],
  [width, height, thickness]: readonly [number, number, number],
  [front, edge]: readonly [string, string],
  face: string,
): string {
  const outline = `width="${width}" height="${height}" rx="${width / 6}"`;
  const layer = (back: number, content: string) => leftWall(x, y - back, z + height, content);
  // The edge consists of copies of the outline, one behind the other and a pixel apart.
  const copies = Math.ceil(thickness * scale);
  return [
    ...Array.from({ length: copies }, (_, index) =>
      layer(thickness * (1 - index / copies), `<rect ${outline} fill="${edge}"/>`),
    ),
    layer(0, `<rect ${outline} fill="${front}"/>${face}`),
  ].join('');
}
