/** In bytes. Files of this size or larger can't be sent. */
const limits = { image: 29_360_128, video: 104_857_600, file: 104_857_600 };

/** Everything except pictures and videos is sent as a file. */
export type MediaKind = keyof typeof limits;

export function mediaKind({ type }: Pick<File, 'type'>): MediaKind {
  const [, kind] = /^(image|video)\//.exec(type) ?? [];
  return (kind as MediaKind | undefined) ?? 'file';
}

export const isTooLarge = (kind: MediaKind, { size }: Pick<File, 'size'>): boolean => size >= limits[kind];

/**
 * Returns the size of a video's cover picture. The longer side has at most 1280 px; small pictures aren't
 * enlarged.
 */
export function fitCover(width: number, height: number): [width: number, height: number] {
  const factor = Math.min(1, 1280 / Math.max(width, height));
  return [Math.round(width * factor), Math.round(height * factor)];
}
