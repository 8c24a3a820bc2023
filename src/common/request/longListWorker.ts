import { findAllEntries } from './findEntries.ts';

self.onmessage = async ({ data }: MessageEvent<Blob>) => {
  const found = await findAllEntries(data);
  postMessage(found, { transfer: [found.bytes.buffer, found.places.buffer] });
};
