import type { PrivateFile } from '#native/privateFile.ts';

const endRecord = { signature: 0x06054b50, length: 22, commentLengthOffset: 20, maxCommentLength: 0xffff };

/** Whether a ZIP archive, the format of app packages, has a valid beginning and end. */
export async function isCompleteArchive(file: Pick<PrivateFile, 'size' | 'read'>): Promise<boolean> {
  const size = await file.size();
  const start = await file.read(0, 2);
  if (size < endRecord.length || start[0] !== 0x50 || start[1] !== 0x4b) return false;

  const length = Math.min(size, endRecord.length + endRecord.maxCommentLength);
  const end = new DataView((await file.read(size - length, length)).buffer);
  // The end record is followed by a comment of any length.
  for (let at = length - endRecord.length; at >= 0; at--) {
    const comment = length - at - endRecord.length;
    const isRecord = end.getUint32(at, true) === endRecord.signature;
    if (isRecord && end.getUint16(at + endRecord.commentLengthOffset, true) === comment) return true;
  }
  return false;
}
