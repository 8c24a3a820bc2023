const MiB = 1024 * 1024;

export interface Chunk {
  index: number;
  /** First byte of the chunk. `end` is the byte after its last one. */
  start: number;
  end: number;
}

/** Returns the chunks into which a package of this length is divided, and how many are downloaded in parallel. */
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
