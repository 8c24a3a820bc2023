import { createHash } from 'node:crypto';
import { crc32 } from 'node:zlib';

const pieceSize = 65_536;
const fileName = 'content';

/** Pseudo-random data that is the same in each run. */
const noise = Buffer.alloc(pieceSize);
for (let index = 0, value = 1; index < pieceSize; index++) {
  value = (value * 48_271) % 2_147_483_647;
  noise[index] = value;
}

/**
 * Returns a valid ZIP archive with exactly this number of bytes. The content is generated while it is read,
 * so even large files need no memory. Each position has different data, so that misplaced parts are detected.
 */
export function generatedPackage(size: number) {
  const header = fileHeader('504b0304', 30);
  const directory = fileHeader('504b0102', 46);
  const end = Buffer.alloc(22);
  const contentEnd = size - directory.length - end.length;
  const contentSize = contentEnd - header.length;
  if (contentSize < 0) throw new RangeError('No archive is so small.');

  end.write('504b0506', 'hex');
  end.writeUInt16LE(1, 8);
  end.writeUInt16LE(1, 10);
  end.writeUInt32LE(directory.length, 12);
  end.writeUInt32LE(contentEnd, 16);

  let checksum = 0;
  for (const piece of read(header.length, contentEnd)) checksum = crc32(piece, checksum);
  // Both headers contain the checksum, the compressed size and the original size, in this order.
  for (const [part, offset] of [
    [header, 14],
    [directory, 16],
  ] as const) {
    part.writeUInt32LE(checksum, offset);
    part.writeUInt32LE(contentSize, offset + 4);
    part.writeUInt32LE(contentSize, offset + 8);
  }

  const md5 = createHash('md5');
  for (const piece of read()) md5.update(piece);

  function* read(from = 0, to = size): Generator<Buffer> {
    for (let start = from - (from % pieceSize); start < to; start += pieceSize) {
      const piece = Buffer.from(noise);
      piece.writeUInt32LE(start);
      for (const [part, offset] of [
        [header, 0],
        [directory, contentEnd],
        [end, size - end.length],
      ] as const) {
        const skipped = Math.max(0, start - offset);
        part.subarray(skipped).copy(piece, offset + skipped - start);
      }
      yield piece.subarray(Math.max(0, from - start), to - start);
    }
  }

  return { size, md5: md5.digest('hex'), read };
}

/** The two kinds of headers have the same beginning and end. */
function fileHeader(signature: string, length: number): Buffer {
  const header = Buffer.alloc(length + fileName.length);
  header.write(signature, 'hex');
  header.writeUInt16LE(fileName.length, length === 30 ? 26 : 28);
  header.write(fileName, length);
  return header;
}
