import { expect, test } from 'vitest';
import { resumeState } from './DownloadState.ts';

const fresh = { chunkCount: 4, contentLength: 100, completedChunks: Array(4).fill(false), package: 'a1' };
const stored = { ...fresh, completedChunks: [true, false, true, false] };

test.each([
  ['the same download', JSON.stringify(stored), stored],
  ['another length', JSON.stringify({ ...stored, contentLength: 101 }), fresh],
  ['another plan', JSON.stringify({ ...stored, chunkCount: 6 }), fresh],
  ['another package of the same length', JSON.stringify({ ...stored, package: 'b2' }), fresh],
  ['a text that was cut off', JSON.stringify(stored).slice(0, -9), fresh],
  ['no chunks', JSON.stringify({ ...stored, completedChunks: null }), fresh],
  ['nothing', '', fresh],
])('what %s leaves to do', (_, text, expected) => {
  expect(resumeState(text, fresh)).toEqual(expected);
});
