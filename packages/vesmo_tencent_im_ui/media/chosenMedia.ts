/** Bytes: what is as large, or larger, isn't sent. */
const limits = { image: 29_360_128, video: 104_857_600, file: 104_857_600 };

/** How a file is sent: what isn't meant to be seen in the chat goes as a file. */
export type MediaKind = keyof typeof limits;

export function mediaKind({ type }: Pick<File, 'type'>): MediaKind {
  const [, kind] = /^(image|video)\//.exec(type) ?? [];
  return (kind as MediaKind | undefined) ?? 'file';
}

export const isTooLarge = (kind: MediaKind, { size }: Pick<File, 'size'>): boolean => size >= limits[kind];

/** The picture that stands for a video: neither side longer than 1280 px, nothing is enlarged. */
export function fitCover(width: number, height: number): [width: number, height: number] {
  const factor = Math.min(1, 1280 / Math.max(width, height));
  return [Math.round(width * factor), Math.round(height * factor)];
}
