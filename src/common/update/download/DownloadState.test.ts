/*
 * Checks that a stored record is used only if it fits the download at hand.
 */
import { expect, test } from 'vitest';
import { resumeState } from './DownloadState.ts';

const fresh = { contentLength: 100, received: [0, 0, 0, 0], package: 'a1' };
const stored = { ...fresh, received: [25, 0, 25, 7] };

// The shortened record no longer parses. The one with `null` chunks does parse, but reading their
// `length` throws, so both reach the same fallback to `fresh`.
test.each([
  ['the same download', JSON.stringify(stored), stored],
  ['another length', JSON.stringify({ ...stored, contentLength: 101 }), fresh],
  ['other chunks', JSON.stringify({ ...stored, received: [17, 0, 17, 0, 0, 0] }), fresh],
  ['another package of the same length', JSON.stringify({ ...stored, package: 'b2' }), fresh],
  ['an incomplete record', JSON.stringify(stored).slice(0, -9), fresh],
  ['no chunks', JSON.stringify({ ...stored, received: null }), fresh],
  ['no record', '', fresh],
])('resumes only the same download: %s', (_, text, expected) => {
  expect(resumeState(text, fresh)).toEqual(expected);
});
