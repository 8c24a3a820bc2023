const MiB = 1024 * 1024;

export interface Chunk {
  index: number;
  /** The bytes from here up to, not with, `end`. */
  start: number;
  end: number;
}

/** How a package of so many bytes is cut, and how many of its chunks are fetched at once. */
export function planChunks(length: number): { chunks: Chunk[]; parallel: number } {
  let [count, parallel] = [20, 10];
  if (length < 5 * MiB) [count, parallel] = [4, 3];
  else if (length < 20 * MiB) [count, parallel] = [6, 4];
  else if (length < 50 * MiB) [count, parallel] = [10, 6];

  const size = Math.ceil(length / count);
  const chunks = Array.from({ length: count }, (_, index) => ({
    index,
    start: Math.min(length, size * index),
    end: Math.min(length, size * (index + 1)),
  }));
  return { chunks, parallel };
}
